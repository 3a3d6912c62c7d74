import { expect, test } from 'vitest'
import { nameInitial } from './initial'

test.each([
  ['lisa', 'L'],
  ['Anna', 'A'],
  ['张三', 'Z'],
  ['阿明', 'A'],
  ['王五', 'W'],
  ['欧阳修', 'O'],
  ['曾国藩', 'Z'],
  ['单田芳', 'S'],
  ['7号', '#'],
  ['😀', '#'],
  ['', '#']
])('%s stands under %s', (name, letter) => {
  expect(nameInitial(name)).toBe(letter)
})
