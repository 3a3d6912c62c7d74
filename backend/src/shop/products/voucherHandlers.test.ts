import { expect, test } from 'vitest'
import { createUser } from '../../account/users'
import { grantVouchers, spendVoucher } from '../../money/vouchers'
import { startTestBackend } from '../../test/backend'

const backend = await startTestBackend()

test('a user finds the own vouchers by type and state, those that still hold first', async () => {
  const [{ id, token }, other] = [createUser(backend.db), createUser(backend.db)]
  grantVouchers(backend.db, id, 'tarotA1', 2, 'claim')
  grantVouchers(backend.db, id, 'report1800', 1, 'purchase')
  grantVouchers(backend.db, other.id, 'tarotA1', 1, 'purchase')
  spendVoucher(backend.db, id, 'tarotA1')
  backend.db.run(
    'UPDATE vouchers SET valid_until = 0 WHERE user_id = ? AND used_at IS NULL AND reason = ?',
    id,
    'claim'
  )
  grantVouchers(backend.db, id, 'tarotB1', 1, 'purchase')

  const list = async (status: 0 | 1 | 2, product_type: 4 | 6 = 6) => {
    const { data } = await backend.ask('/UserProduct/List', { product_type, status, page: 1, num: 10 }, token)
    expect(data.total).toBe(data.list.length)
    return data.list.map(({ name, status, valid, coin_num }) => ({ name, status, valid, coin_num }))
  }
  const [good, gone, used] = [
    { name: '中级塔罗券', status: 1, valid: true, coin_num: 300 },
    { name: '初级塔罗券', status: 1, valid: false, coin_num: 100 },
    { name: '初级塔罗券', status: 2, valid: true, coin_num: 100 }
  ]
  expect(await list(0)).toEqual([good, gone, used])
  expect(await list(1)).toEqual([good, gone])
  expect(await list(2)).toEqual([used])
  expect(await list(0, 4)).toMatchObject([{ name: '深度报告券', coin_num: 1800 }])
})
