import postcss from 'postcss'
import { expect, test } from 'vitest'
import { olderPhonesPlugin } from './older-phones-plugin'

test.each([
  ['what makes the most of a mixture', 'color: color-mix(in srgb, var(--hue) 80%, var(--text))', 'color: var(--hue)'],
  [
    'the ground of a tint',
    'background: color-mix(in srgb, var(--hue, #fff) 12%, var(--card))',
    'background: var(--card)'
  ],
  ['both of a half', '--line: color-mix(in srgb, currentColor, transparent)', '--line: currentColor'],
  [
    'each of several',
    'background: linear-gradient(color-mix(in srgb, rgb(1, 2, 3) 20%, var(--card)), color-mix(in srgb, red 60%, blue))',
    'background: linear-gradient(var(--card), red)'
  ],
  ['a share that an element sets', 'fill: color-mix(in srgb, red var(--share, 12%), blue)', 'fill: blue'],
  ['less than a whole wheel', 'overflow: clip', 'overflow: hidden'],
  ['a length by the phone', 'height: 50cqw', 'height: calc(50 * min(0.93vw, 3.5px))']
])('an old phone is shown %s', async (_, written, shown) => {
  const { css } = await postcss(olderPhonesPlugin()).process(`.a { top: 0; ${written} }`, { from: undefined })
  expect(css).toContain(`.a { top: 0; ${written} }`)
  expect(css.replace(/\s+/g, ' ')).toMatch(/@supports not \(.*\) ?\{ ?\.a \{/)
  expect(css.slice(css.indexOf('@supports'))).toContain(`{ ${shown} }`)
  expect(css.match(/@supports/g)).toHaveLength(1)
})

test('steps of an animation stay whole', async () => {
  const css = '@keyframes glow { to { color: color-mix(in srgb, red 20%, blue) } }'
  expect((await postcss(olderPhonesPlugin()).process(css, { from: undefined })).css).toBe(css)
})
