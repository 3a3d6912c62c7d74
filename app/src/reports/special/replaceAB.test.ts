import { expect, test } from 'vitest'
import { replaceAB } from './replaceAB'

test.each([
  ['$A 与 $B，还是 $A', ['甲', '乙'], false, 'A(甲) 与 B(乙)，还是 A(甲)'],
  ['$A 与 $B', ['甲', '乙'], true, 'B(乙) 与 A(甲)'],
  ['$A 与 $B', ['', '$B$&'], false, 'A 与 B($B$&)'],
  ['两个人', ['甲', '乙'], false, '两个人']
])('%s for %s', (text, names, swapped, told) => expect(replaceAB(text, names, swapped)).toBe(told))
