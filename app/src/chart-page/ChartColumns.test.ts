import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { addTemplateHelpers } from '@/core/templateHelpers'
import { useScreen } from '@/store/app'
import { useSettings } from '@/store/settings'
import ChartColumns from './ChartColumns.vue'

vi.stubGlobal(
  'ResizeObserver',
  class {
    observe = vi.fn()
    disconnect = vi.fn()
  }
)

test('where there is room the user moves what is told below the chart and back, and it stays there', async () => {
  setActivePinia(createPinia())
  const screen = useScreen()
  screen.setScreenWidth(1080)
  const page = mount(ChartColumns, { props: { movable: true }, global: { plugins: [{ install: addTemplateHelpers }] } })
  const isBeside = () => page.classes().includes('beside')
  const button = () => page.find('button')
  expect([button().text(), isBeside()]).toEqual(['移到下方', true])
  await button().trigger('click')
  expect([button().text(), isBeside()]).toEqual(['移到左侧', false])
  expect(useSettings().settingsInterface.autoViewStyleControl).toBe(1)

  screen.setScreenWidth(1079)
  await page.vm.$nextTick()
  expect(button().exists()).toBe(false)
})
