import { expect, test } from 'vitest'
import { tagsOf } from './profile'

test('the profile names levels and colours, and leaves open what was not taken', () => {
  const tags = tagsOf({ fpa: '红色+蓝色', wbis: 'WBIS-A', pss: 'PSS-D', mbti: 'ISTP', sds: 'SDS-X' })
  expect(
    Object.fromEntries(tags.map(({ code, words }) => [code, words.map(({ text, colour }) => [text, colour])]))
  ).toEqual({
    MBTI: [['ISTP', '#dd9b28']],
    ENNEAGRAM: [],
    FPA: [
      ['红', '#F03C5A'],
      ['蓝', '#6772e6']
    ],
    SDS: [['', undefined]],
    PSS: [['很高', '#F03C5A']],
    BIS: [],
    SAS: [],
    WBIS: [['极高', '#26BF7F']]
  })
})
