import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { useSettings } from '@/store/settings'
import { testSigns } from '@/zodiac/classical/testPoints'
import { characteristics } from './characteristics'

setActivePinia(createPinia())
const { settingsClassicalCalcs: calcs } = useSettings()

const told = (longitudes: Record<string, number>, changes: Partial<typeof calcs> = {}) =>
  characteristics(testSigns(longitudes), 0, { ...calcs, ...changes }).map((sentence) =>
    sentence.map((part) => (typeof part === 'string' ? part : Object.values(part).join(''))).join('')
  )

test('what is notable is told in order, and equal degrees only beside something else', () => {
  expect(told({ Uranus: 36, Neptune: 126.5 })).toEqual(['无'])
  expect(told({ Mars: 13 + 5 / 60, Uranus: 193.9, NorthNode: 73.5 })).toEqual([
    "Mars位于紧要度数（13°05', 本位星座13°)",
    "Uranus位于紧要度数（13°54', 本位星座13°)",
    'Mars与月交点同度',
    'Uranus与月交点同度',
    'MarsUranusNorthNode 同度',
    '度数排序： NorthNodeMars'
  ])
})

test('equal degrees are whole ones, or within an orb across the ends of signs', () => {
  const same = (longitudes: Record<string, number>, sameDegreeType: number) =>
    told({ ...longitudes, Neptune: 209.5 }, { sameDegreeType }).filter((text) => text.includes(' 同度'))
  expect(same({ Sun: 29.8, Moon: 180.1 }, 1)).toEqual(["SunMoon 同度(0°18')", "SunNeptune 同度(0°18')"])
  expect(same({ Sun: 5.9, Moon: 36 }, 0)).toEqual([])
  expect(same({ Sun: 5.1, Moon: 35.9, Mc: 65.5 }, 0)).toEqual(['SunMoonMc 同度'])
})
