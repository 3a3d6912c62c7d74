import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { defineComponent, h, nextTick, ref } from 'vue'
import { addTemplateHelpers } from '@/core/templateHelpers'
import { createPageRouter, goBack, openPage, PageStack, topPage } from '@/platform/pages'
import SelectBoard from './SelectBoard.vue'

const board = ref<InstanceType<typeof SelectBoard>>()
const optionTap = vi.fn()
const ChartPage = defineComponent(() => () => [
  h('main'),
  h(SelectBoard, {
    ref: board,
    title: '星盘类型',
    optionArr: ['本命', '行运', '天象'],
    currentOption: 1,
    onOptionTap: optionTap
  })
])

const sheet = () => document.querySelector<HTMLElement>('.sheet:not(.leaving)')
const option = (text: string) =>
  [...document.querySelectorAll<HTMLElement>('.option')].find(({ textContent }) => textContent?.trim() === text)

enableAutoUnmount(afterEach)

test('a board stays until its page closes it, or the user leaves it without a choice', async () => {
  Element.prototype.scrollIntoView = vi.fn()
  const load = () => Promise.resolve({ default: ChartPage })
  const router = createPageRouter(
    [
      { path: 'home', tab: 0, load },
      { path: 'charts', load }
    ],
    'home'
  )
  mount(PageStack, { attachTo: document.body, global: { plugins: [router, { install: addTemplateHelpers }] } })
  await openPage('home')
  await openPage('charts')
  expect(sheet()).toBeNull()

  await board.value?.open()
  expect(document.querySelector('[aria-current]')?.textContent.trim()).toBe('行运')
  option('天象')?.click()
  expect(optionTap).toHaveBeenCalledExactlyOnceWith(2)
  expect(sheet()).not.toBeNull()
  board.value?.close()
  await nextTick()
  expect(sheet()).toBeNull()

  await board.value?.open()
  document.querySelector<HTMLElement>('.sheet-title')?.click()
  await nextTick()
  expect(sheet()).not.toBeNull()
  sheet()?.click()
  await nextTick()
  expect(sheet()).toBeNull()

  await board.value?.open()
  await goBack()
  expect(sheet()).toBeNull()
  expect(topPage.value?.route).toBe('charts')
  expect(optionTap).toHaveBeenCalledOnce()
})
