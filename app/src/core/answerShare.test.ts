import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { askForShare, createPageRouter, openPage, PageStack, type SharedPage } from '@/platform/pages'
import { answerShare } from './answerShare'
import { Share } from './births/share'

vi.mock('./births/share', () => ({ Share: vi.fn() }))
enableAutoUnmount(afterEach)

const pageOf = (card?: SharedPage, ...parts: ReturnType<typeof defineComponent>[]) =>
  defineComponent(() => {
    if (card) answerShare(card)
    return () => parts.map((part) => h(part))
  })

test('a page is shared as it says, a chat earns coins, and what says nothing is not shared', async () => {
  Element.prototype.scrollTo = vi.fn()
  const pages = {
    dice: pageOf({ title: '骰子', path: 'dice', timeline: {} }, pageOf({ title: '骰子的一部分' })),
    chart: pageOf({ title: '星盘', timeline: { title: '看看星盘', query: 'id=3' } }),
    cards: pageOf({ title: '塔罗' }),
    empty: pageOf()
  }
  const rows = Object.entries(pages).map(([path, page]) => ({ path, load: () => Promise.resolve({ default: page }) }))
  mount(PageStack, { attachTo: document.body, global: { plugins: [createPageRouter(rows, 'empty')] } })

  const answers: Record<string, unknown> = {}
  for (const path of Object.keys(pages)) {
    await openPage(path)
    answers[path] = [askForShare('chat'), askForShare('timeline')]
  }
  expect(answers).toEqual({
    dice: [
      { title: '骰子', path: 'dice' },
      { title: '骰子', query: '' }
    ],
    chart: [{ title: '星盘' }, { title: '看看星盘', query: 'id=3' }],
    cards: [{ title: '塔罗' }, undefined],
    empty: [undefined, undefined]
  })
  await vi.waitFor(() => expect(Share).toHaveBeenCalledTimes(3))
})
