import { expect, test } from 'vitest'
import { startTestBackend } from '../../test/backend'

const { ask } = await startTestBackend()

const planet = (planet_name: string, house = 3, constellation = 6) =>
  ask('/Astro/GetPlanetInfo', { planet_name, house, constellation, host_houses: [] })

test('every point that the app offers a reading of has one in each sign, and planets in each house', async () => {
  const bodies = 'Sun Moon Mercury Venus Mars Jupiter Saturn Uranus Neptune Pluto Chiron Ceres Pallas Juno Vesta'
  const points = `${bodies} NorthNode SouthNode Lilith Fortune`.split(' ')
  const seen = new Set<string>()
  for (const name of [...points, 'Asc', 'Mc', 'Ic', 'Des', 'Vertex']) {
    for (let place = 1; place <= 12; place++) {
      const { data } = await planet(name, place, place)
      expect([name, data.house?.house_id]).toEqual([name, points.includes(name) ? place : undefined])
      for (const text of [data.constellation?.description, data.house?.description]) if (text) seen.add(text)
    }
  }
  expect(seen.size).toBe((points.length * 2 + 5) * 12)
})

test('a reading names the point, its force and both of its sides', async () => {
  expect((await planet('Sun', 1, 1)).data).toMatchObject({
    name: 'Sun',
    c_name: '太阳',
    key_words: expect.stringContaining('自我'),
    constellation: { power: '起跑', c_desc: expect.stringContaining('接过来'), c_desc_reverse: expect.any(String) }
  })
})

test('a house tells more when its sign and the place of its ruler are known, and has a word for every point in it', async () => {
  const planets = ['Venus', 'Cupido', 'LovePoint', '我的点'].map((name) => ({ name }))
  const plain = (await ask('/Astro/GetHouseInfo', { id: 7, planets, hosts: [{ name: 'Saturn', constellation: 10 }] }))
    .data
  expect(plain.name).toBe('伴侣与对手')
  expect(plain.planets.map(({ c_name }) => c_name)).toEqual(['金星', '丘比特', '爱情点', '我的点'])
  for (const { ph_description } of plain.planets) expect(ph_description).toMatch(/^[^{}]{30,}$/)
  const hosts = [{ name: 'Saturn', constellation: 10, house: 7 }]
  const full = (await ask('/Astro/GetHouseInfo', { id: 7, constellation: 10, planets, hosts })).data
  expect([plain, full].map(({ description }) => description.split('\n').length)).toEqual([1, 3])
  expect(full.description).toContain('宫主星土星落在第7宫。')
  const two = ['Saturn', 'Uranus'].map((name) => ({ name, constellation: 11, house: 2 }))
  const both = (await ask('/Astro/GetHouseInfo', { id: 7, planets, hosts: two })).data
  expect(both.description.match(/宫主星.*?宫/g)).toEqual(['宫主星土星和天王星落在第2宫'])
})

test('all planets have a reading in each major aspect, in either order', async () => {
  const planets = 'Sun Moon Mercury Venus Mars Jupiter Saturn Uranus Neptune Pluto'.split(' ')
  for (const [index, one] of planets.entries()) {
    for (const other of planets.slice(index + 1)) {
      for (const type of [1, 2, 3, 4, 5]) {
        const there = await ask('/Astro/GetAspectInfo', { planet1_name: one, planet2_name: other, type })
        const back = await ask('/Astro/GetAspectInfo', { planet1_name: other, planet2_name: one, type })
        expect(there.data?.description, `${one} ${other} ${type}`).toBeTruthy()
        expect(back).toEqual(there)
      }
    }
  }
})

test('readings of a chart that is not of a birth say first who is meant, and speak of nobody as born with an aspect', async () => {
  const aspect = { planet1_name: 'Uranus', planet2_name: 'Neptune', type: 1 }
  const read = async (chart?: string) => (await ask('/Astro/GetAspectInfo', { ...aspect, chart })).data.description
  expect(await read()).toMatch(/^你这一代生在九十年代初/)
  expect(await read('natal')).toBe(await read())
  for (const chart of ['combination', 'solarReturn', 'harmonic', 'mid', 'datetime', 'divisional12']) {
    expect((await read(chart)).split('\n'), chart).toEqual([
      expect.stringMatching(/^.+盘.{15,}/),
      expect.stringMatching(/^天王星和海王星都走得很慢/)
    ])
  }
  const pluto = { planet_name: 'Pluto', house: 3, constellation: 11, host_houses: [] }
  const inSign = async (chart?: string) => (await ask('/Astro/GetPlanetInfo', { ...pluto, chart })).data.constellation
  for (const chart of ['combination', 'solarReturn', 'harmonic', 'secondaryProgression']) {
    expect((await inSign(chart))?.description, chart).toMatch(/^冥王星走得很慢，.+水瓶座/)
  }
  expect(await inSign('natal')).toEqual(await inSign())
  const sun = { planet_name: 'Sun', house: 3, constellation: 6, host_houses: [], chart: 'combination' }
  expect((await ask('/Astro/GetPlanetInfo', sun)).data.description).toMatch(/^组合盘/)
  expect((await ask('/Astro/GetHouseInfo', { id: 3, planets: [], hosts: [], chart: 'mid' })).data.description).toMatch(
    /^时空盘/
  )
})

test('every kind of chart that the app shows is introduced', async () => {
  for (let id = 1; id <= 32; id++) {
    const { data } = await ask('/Astro/Chart', { id })
    expect(data.list[0], String(id)).toMatchObject({ title: '这是什么', list: [{ content: expect.any(String) }] })
    expect(data.name, String(id)).toBeTruthy()
  }
})

test('what nobody has written about is refused in words', async () => {
  expect(await planet('constructor')).toMatchObject({ code: 1, data: null })
  expect(await planet('Cupido')).toMatchObject({ code: 1, msg: '这个星体还没有解读' })
  const aspect = { planet1_name: 'Sun', planet2_name: 'Cupido', type: 1 }
  expect(await ask('/Astro/GetAspectInfo', aspect)).toMatchObject({ code: 1, msg: '这组相位还没有解读' })
  expect(await ask('/Astro/Chart', { id: 33 })).toMatchObject({ code: 1, msg: '没有这种星盘的介绍' })
})
