import { expect, test } from 'vitest'
import { startTestBackend } from '../test/backend'

const { ask } = await startTestBackend()

test('the regions hold the places that the app starts with, and no empty list', async () => {
  const { data: provinces } = await ask('/City/GetList')
  const cities = provinces.flatMap(({ list }) => list)
  expect([...provinces, ...cities].filter(({ list }) => !list.length)).toEqual([])

  const placed = (...names: string[]) => {
    const city = provinces.find(({ uname }) => uname === names[0])?.list.find(({ uname }) => uname === names[1])
    const { lat = NaN, lng = NaN } = city?.list.find(({ uname }) => uname === names[2]) ?? {}
    return [lat, lng].map((degrees) => Math.round(degrees))
  }
  expect(placed('北京', '北京', '东城')).toEqual([40, 116])
  expect(placed('台湾', '台北', '松山')).toEqual([25, 122])
  expect(placed('澳门', '澳门半岛', '花地玛堂区')).toEqual([22, 114])
  expect(placed('香港', '香港岛', '中西区')).toEqual([22, 114])
})
