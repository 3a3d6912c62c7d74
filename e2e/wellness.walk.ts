import { logIn } from './account'
import { expect, test } from './walk'

test('a worry told to a doll is found again by its writer alone, who can take it away', async ({
  page,
  backend,
  tel
}) => {
  await logIn(page, backend.outbox, tel)
  await page.goto('/pagesE/worry-doll/worry-doll')
  await page.getByRole('button', { name: '宁梦娃娃' }).click()
  await expect(page.getByRole('heading', { name: '宁梦娃娃' })).toBeVisible()
  const words = page.getByRole('textbox')
  await words.fill('明天要当着所有人讲话')
  await page.getByRole('button', { name: '倾诉', exact: true }).click()
  const answer = page.getByRole('dialog')
  await expect(answer).toContainText('宁梦娃娃')
  await answer.getByRole('button', { name: '好的' }).click()
  await expect(words).toHaveValue('')

  await page.getByRole('button', { name: '我的倾诉' }).click()
  const worry = page.getByRole('article').filter({ hasText: '明天要当着所有人讲话' })
  await expect(worry).toBeVisible()

  await logIn(page, backend.outbox, tel.replace(/^.{3}/, '159'))
  await page.goto('/pagesE/worry-doll-list/worry-doll-list')
  await expect(page.getByText('到底了')).toBeVisible()
  await expect(worry).toHaveCount(0)

  await logIn(page, backend.outbox, tel)
  await page.goto('/pagesE/worry-doll-list/worry-doll-list')
  await worry.click({ delay: 700 })
  await page.getByRole('dialog').getByRole('button', { name: '删除' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(worry).toHaveCount(0)
})

test('a meditation is found by its name, counts down while it is heard and ends with its page', async ({ page }) => {
  await page.goto('/pagesE/meditation-index/meditation-index')
  await page.getByRole('button', { name: '搜索' }).click()
  const search = page.getByPlaceholder('请输入音频名称')
  await search.fill('一碗')
  await search.press('Enter')
  await expect(page.getByRole('button', { name: '瓦上的雨' })).toHaveCount(0)
  await page.getByRole('button', { name: '十二息一碗' }).click()

  const left = page.getByRole('timer')
  await expect(left).toHaveText('12:08')
  await page.getByRole('button', { name: '播放' }).click()
  await expect(left).toHaveText('12:06')
  await page.getByRole('button', { name: '暂停' }).click()

  await page.goBack()
  await page.getByRole('button', { name: '十二息一碗' }).click()
  await expect(left).toHaveText('12:08')
  await expect(page.getByRole('button', { name: '播放' })).toBeVisible()
})
