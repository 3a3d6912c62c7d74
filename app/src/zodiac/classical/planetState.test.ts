import { expect, test } from 'vitest'
import { joy, orientation, sectState, solarPhase, speedState } from './planetState'

test.each([
  ['Mercury', 1.5, '快', 123],
  ['Moon', 12, '慢', 91],
  ['Sun', 0.99, '平均', 100],
  ['Mercury', -0.5, '逆行', -41]
])('%s at %d° a day', (name, speed, word, percent) => {
  expect(speedState({ name, speed })).toEqual({ word, percent })
})

test.each([
  [10 / 60, '日核'],
  [-17 / 60, '焦伤'],
  [5, '焦伤'],
  [350, '日光下'],
  [8.5, '日光下'],
  [17, '-']
])('%d° from the Sun', (lng, phase) => {
  expect(solarPhase({ name: 'Venus', lng }, { name: 'Sun', lng: 0 })).toBe(phase)
})

test('a planet behind the Sun rises before it', () => {
  const sun = { name: 'Sun', lng: 10 }
  expect([350, 30].map((lng) => orientation({ name: 'Mars', lng }, sun))).toEqual(['东出', '西入'])
  expect([orientation(sun, sun), orientation({ name: 'Mars', lng: 0 }, undefined)]).toEqual(['-', '-'])
})

test.each([
  ['Jupiter', 200, 9, true, '得时'],
  ['Venus', 200, 1, true, '失时'],
  ['Mercury', 200, 3, true, '得时'],
  ['Jupiter', 160, 9, true, '-'],
  ['Jupiter', 200, 10, true, '-'],
  ['Mars', 200, 8, false, '得时'],
  ['Mercury', 200, 6, false, '得时'],
  ['Saturn', 200, 10, false, '失时']
])('%s %d° from the Ascendant in sign %d, by day: %s', (name, lng, constellation, isDay, state) => {
  expect(sectState({ name, lng, constellation }, { name: 'Asc', lng: 0 }, isDay)).toBe(state)
})

test('each of the seven planets rejoices in one house', () => {
  expect([joy('Jupiter', 11), joy('Sun', 9), joy('Sun', 10), joy('Uranus', 11)]).toEqual(['喜乐', '喜乐', '-', '-'])
})
