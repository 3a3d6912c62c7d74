import { beforeEach, expect, test, vi } from 'vitest'
import { toast } from '@/platform/feedback'
import { useBirthInfos } from '@/store/birthInfos'
import { startWith } from '@/store/startWith'
import { showReceivedBirth } from './receivedBirth'

vi.mock('@/platform/feedback', () => ({ toast: vi.fn() }))

beforeEach(() => startWith())

test('a link brings no more than the form takes', () => {
  const long = 'x'.repeat(50_000)
  const moment = { date: '1990-04-10', time: '08:30' }
  showReceivedBirth({ ...moment, name: long, keywords: long, address: long, addressCurrent: null, remark: long })
  expect(useBirthInfos().chartBirth).toMatchObject({
    ...moment,
    name: 'x'.repeat(30),
    keywords: 'x'.repeat(80),
    address: 'x'.repeat(200),
    remark: ''
  })
})

test.each([{ date: '2000-13-45', time: '10:00' }, { date: '2000-02-03' }, 'nobody'])('%j is no birth', (handed) => {
  showReceivedBirth(handed)
  expect(useBirthInfos().chartBirth.name).toBe('自己-示例')
  expect(toast).toHaveBeenCalledWith('链接里的生日有误，没有打开')
})
