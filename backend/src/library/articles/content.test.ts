import { expect, test } from 'vitest'
import { startTestBackend } from '../../test/backend'

const backend = await startTestBackend()

test('the home page gets something of everything, and all of its pictures are there', async () => {
  const { data } = await backend.ask('/Index/IndexContentDataEtcd', { banner_version: '0.0.5' })
  const { articles, columns } = data.cms_recommend ?? {}
  for (const list of [data.banner_list, articles, columns, data.activity_recommend?.activities]) {
    expect(list?.length).toBeGreaterThan(1)
    for (const { cover } of list ?? []) expect((await fetch(new URL(cover, backend.url))).status, cover).toBe(200)
  }
})

test('articles are found by category, column and words, page by page, and open at their address', async () => {
  const page = (asked: object) => backend.ask('/Cms/Page', { page: 1, num: 10, search: '', ...asked })
  const { data: all } = await page({ category_id: 0 })
  expect([all.list.length, all.total]).toEqual([10, 30])
  for (const { id } of (await backend.ask('/Cms/Categories')).data) {
    expect((await page({ category_id: id })).data.total, String(id)).toBeGreaterThan(2)
  }
  expect((await page({ search: '兩個軟件' })).data.list.map(({ id }) => id)).toEqual([19])

  const { data: columns } = await backend.ask('/Cms/ColumnPage', { page: 1, num: 20, search: '' })
  for (const { id, cover } of columns.list) {
    const { list, total } = (await page({ column_id: id, num: 100 })).data
    expect(list).toHaveLength(total)
    for (const article of [{ cover }, ...list]) {
      expect((await fetch(new URL(article.cover, backend.url))).status, article.cover).toBe(200)
    }
  }
  for (const [article_id, id, title] of [
    ['1', 19, '两个软件，两张盘，听谁的'],
    ['19', 1, '两个软件，两张盘，听谁的'],
    ['1', undefined, '累极了的晚上，轮到月亮说话']
  ] as const) {
    const { data } = await backend.ask('/Article/Article', { article_id, id, is_preview: false })
    expect(data.title).toBe(title)
    expect(data.content).toContain('<h2>')
  }
})
