import { expect, it } from 'vitest'
import { typedText } from './typedText'

const type = (value: string, composing = false) => {
  const input = Object.assign(document.createElement('input'), { value })
  let text: string | undefined
  input.addEventListener('input', (event) => (text = typedText(event, { length: 4 })))
  input.dispatchEvent(new InputEvent('input', { isComposing: composing }))
  return [text, input.value]
}

it('cuts what is too long, but no letters that are on their way to characters', () => {
  expect(type('小满小满小')).toEqual(['小满小满', '小满小满'])
  expect(type("小满xiao'man", true)).toEqual([undefined, "小满xiao'man"])
})
