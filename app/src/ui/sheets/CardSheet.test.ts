import { expect, test, vi } from 'vitest'
import { defineComponent, h, nextTick } from 'vue'
import { popCard } from '@/core/sheets'
import { goBack } from '@/platform/pages'
import { open, showSheetsOnPage } from './testSheets'

showSheetsOnPage()

const Card = defineComponent({
  props: { word: { type: String, required: true }, onPress: Function },
  setup: (props) => () => [h('h2', props.word), h('button', { onClick: () => props.onPress?.() }, '下一个')]
})
const shown = () => document.querySelector('[role=dialog] h2')?.textContent
const tap = async (selector: string) => {
  document.querySelector<HTMLElement>(selector)?.click()
  await nextTick()
}

test('a card goes with any tap, and the next one is there at once', async () => {
  await open(() => popCard(Card, { word: '太阳' }))
  expect(shown()).toBe('太阳')
  popCard(Card, { word: '月亮' })
  await nextTick()
  expect(shown()).toBe('月亮')

  await tap('[role=dialog] h2')
  expect(shown()).toBeUndefined()
  popCard(Card, { word: '水星' })
  await vi.waitFor(() => {
    expect(shown()).toBe('水星')
  })
  await goBack()
  expect(shown()).toBeUndefined()
})

test('a button on a card may open the next one', async () => {
  await open(() => popCard(Card, { word: '太阳', onPress: () => popCard(Card, { word: '月亮' }) }))
  await tap('[role=dialog] button')
  await vi.waitFor(() => {
    expect(shown()).toBe('月亮')
  })
})
