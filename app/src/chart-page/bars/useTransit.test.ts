import { expect, test, vi } from 'vitest'
import { useTransit } from './useTransit'

vi.mock('@/platform/pages', () => ({ offerToPages: vi.fn() }))

test('now is now, by the clock of the zone that is shown, until another moment is chosen', () => {
  vi.setSystemTime('2026-06-30T23:30:00Z')
  const transit = useTransit(() => ({ birthZone: 5, zoneCurrent: -8 }))
  expect(transit.moment).toEqual({ date: '2026-07-01', time: '07:30' })
  transit.zoneOf = 'birth'
  expect(transit.moment).toEqual({ date: '2026-06-30', time: '18:30' })

  transit.moment = { date: '2026-06-30', time: '19:30' }
  transit.setZone(-9)
  expect(transit.moment).toEqual({ date: '2026-06-30', time: '19:30' })
  vi.setSystemTime('2026-06-30T23:45:00Z')
  transit.returnToPresent()
  expect(transit.moment).toEqual({ date: '2026-07-01', time: '08:45' })
})
