import { expect, test } from 'vitest'
import { safeNodes } from './markup'

const shown = (markup: string) => {
  const view = document.createElement('div')
  view.append(safeNodes(markup))
  return view.innerHTML
}

test.each([
  [
    'keeps emphasis',
    '且<b style="color: #F56298">无法恢复</b>。',
    '且<b style="color: rgb(245, 98, 152);">无法恢复</b>。'
  ],
  [
    'leaves ink to the theme',
    '<p style="color:#222222;font-weight:bold">好</p>',
    '<p style="font-weight: bold;">好</p>'
  ],
  [
    'keeps nothing in place',
    '<p style="position:fixed;background:url(//a.cn);text-align:center">好</p>',
    '<p style="text-align: center;">好</p>'
  ],
  ['runs nothing', '<img src=x onerror="a()"><script>a()</script><svg onload="a()"></svg>好', '<img loading="lazy">好'],
  ['follows no script', '<a href="javascript:a()">好</a>', '<a target="_blank" rel="noopener noreferrer">好</a>'],
  [
    'shows pictures of the web',
    '<img src="https://a.cn/b.png" width="900" height="2">',
    '<img src="https://a.cn/b.png" loading="lazy">'
  ],
  ['leaves the text of what it does not know', '<form id="x"><u>好</u></form>&lt;', '好&lt;']
])('%s', (_, markup, safe) => {
  expect(shown(markup)).toBe(safe)
})
