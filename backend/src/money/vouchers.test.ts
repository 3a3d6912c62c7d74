import { afterEach, expect, test, vi } from 'vitest'
import { createUser } from '../account/users'
import { Database } from '../core/database'
import { migrations } from '../migrations'
import { temporaryFolder } from '../test/backend'
import { claimVouchers, grantVouchers, spendVoucher, unusedVouchers } from './vouchers'

const db = new Database(temporaryFolder(), migrations)

afterEach(() => void vi.useRealTimers())

test('vouchers are claimed once a day in China, and the one that ends first is spent first', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse('2024-05-01T23:50:00+08:00') })
  const { id } = createUser(db)
  const left = () => unusedVouchers(db, id)['diceA1']

  grantVouchers(db, id, 'diceA1', 1, 'purchase')
  claimVouchers(db, id, { diceA1: 3 })
  expect(() => claimVouchers(db, id, { diceA1: 3 })).toThrow('今天的星骰券已经领过了')
  vi.setSystemTime(Date.parse('2024-05-02T00:10:00+08:00'))
  claimVouchers(db, id, { diceA1: 3 })
  expect(left()).toBe(7)

  spendVoucher(db, id, 'diceA1')
  vi.setSystemTime(Date.parse('2024-05-20T12:00:00+08:00'))
  expect(left()).toBe(1)
  spendVoucher(db, id, 'diceA1')
  expect(() => spendVoucher(db, id, 'diceA1')).toThrow('你没有可用的星骰券了')
})
