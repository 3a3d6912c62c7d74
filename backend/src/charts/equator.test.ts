import { expect, test } from 'vitest'
import { julianDay } from '../sky/moment'
import { skyAt } from './sky'
import { testBody } from './testBody'

const settings = { ...testBody, hsys: 'W' as const, arabic_customs: [] }
const day = (date: string, place: { lat: number; lng: number }) =>
  Array.from({ length: 24 }, (_, hour) => {
    const moment = julianDay({ date, time: `${String(hour).padStart(2, '0')}:00`, zone: -1 })
    return skyAt({ julianDay: moment, clock: -1 }, place, settings).frame.isDay ? '日' : '夜'
  }).join('')

test.each([
  ['Tromsø at midsummer', '2024-06-21', { lat: 69.65, lng: 18.96 }, '日'.repeat(24)],
  ['Tromsø at midwinter', '2024-12-21', { lat: 69.65, lng: 18.96 }, '夜'.repeat(24)],
  ['Longyearbyen in April', '2024-04-25', { lat: 78.22, lng: 15.65 }, '日'.repeat(24)],
  ['Rome at the equinox', '2024-03-20', { lat: 41.9, lng: 12.5 }, '夜'.repeat(7) + '日'.repeat(12) + '夜'.repeat(5)]
])('%s has the days and nights that people see', (_, date, place, hours) => {
  expect(day(date, place)).toBe(hours)
})
