import { beforeEach, expect, test, vi } from 'vitest'
import { popModalConfirm } from '@/core/sheets'
import { birthAdjustIntervalList, chartIntervalList, stepMoment } from './timeSteps'

vi.mock('@/core/sheets', () => ({ popModalConfirm: vi.fn() }))
beforeEach(() => void vi.mocked(popModalConfirm).mockClear())

const step = (steps: typeof chartIntervalList, name: string, direction: 1 | -1, moment: string) => {
  const by = steps.find(({ str }) => str === name)
  if (!by) throw new Error(`no step ${name}`)
  const [date = '', time = ''] = moment.split(' ')
  const arrive = vi.fn()
  stepMoment({ date, time }, by, direction, arrive)
  return arrive
}

test.each([
  ['一月', 1, '2000-01-31 16:30', '2000-03-02 16:30'],
  ['一年', -1, '2000-02-29 16:30:15', '1999-03-01 16:30:15'],
  ['一小时', 1, '1986-05-04 01:30', '1986-05-04 02:30'],
  ['1分钟', -1, '1900-01-01 00:00', '1899-12-31 23:59'],
  ['一周', 1, '1582-10-09 12:00', '1582-10-16 12:00']
] as const)('%s by %i from %s is %s', (name, direction, from, to) => {
  const [date, time] = to.split(' ')
  expect(step(chartIntervalList, name, direction, from)).toHaveBeenCalledWith({ date, time })
  expect(popModalConfirm).not.toHaveBeenCalled()
})

test('days that the calendar left out are only reached when the user insists', () => {
  const arrive = step(birthAdjustIntervalList, '1天', -1, '1582-10-16 00:00')
  expect(arrive).not.toHaveBeenCalled()
  vi.mocked(popModalConfirm).mock.lastCall?.[0].success?.({ confirm: true, index: 0 })
  expect(arrive).toHaveBeenCalledWith({ date: '1582-10-15', time: '00:00' })
})
