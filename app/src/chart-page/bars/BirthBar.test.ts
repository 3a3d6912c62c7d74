import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { addTemplateHelpers } from '@/core/templateHelpers'
import { createPage, pageKey, type PageWindow } from '@/platform/pages/page'
import { makeBirthRecord } from '@/store/birthRecord'
import { useSettings } from '@/store/settings'
import { startWith } from '@/store/startWith'
import BirthBar from './BirthBar.vue'

const birth = (name: string, date = '2000-03-01') => makeBirthRecord({ id: name.length, name, date })

const bare = (text: string) => text.replace(/\s/g, '')

async function barOf(props: InstanceType<typeof BirthBar>['$props']) {
  await startWith()
  const page = createPage('1', '/charts', { path: 'charts', ownBar: true } as PageWindow)
  const provide = { [pageKey as symbol]: page }
  const bar = mount(BirthBar, { props, global: { plugins: [{ install: addTemplateHelpers }], provide } })
  return { bar, page, text: () => bare(bar.text()) }
}

test.each([
  ['one birth', { birthInfoList: [birth('甲')] }, '甲 双鱼座·2000-03-01'],
  ['one without its sign', { birthInfoList: [birth('甲')], showSign: false }, '甲 2000-03-01 16:30'],
  ['two births', { birthInfoList: [birth('甲'), birth('乙乙')] }, '甲(A) & 乙乙(B)'],
  ['a moment', { birthInfoList: [birth('天象')], type: 1 }, '天象 2000-03-01 16:30'],
  ['nothing yet', { birthInfoList: [] }, '']
])('the head names %s', async (_, props, words) => {
  const { text } = await barOf(props)
  expect(text()).toBe(bare(words))
})

test('details unfold, can hide the date above, and fold before the page is left', async () => {
  const { bar, page, text } = await barOf({ birthInfoList: [{ ...birth('甲'), summer: 1 }] })
  await bar.get('[aria-label=详情]').trigger('click')
  expect(text()).toMatch(/^档案详情.*2000-03-0116:30夏令时东8区/)
  await bar.get('.ways button').trigger('click')
  expect(useSettings().settingsInterface.hideBirthInfo).toBe(true)
  expect(text()).toContain('顶部展示生日信息')
  expect(page.takesBack()).toBe(true)
  await bar.vm.$nextTick()
  expect(bar.get('.row').text()).toBe('甲')
  expect(page.takesBack()).toBe(false)
})
