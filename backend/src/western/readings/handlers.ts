import * as v from 'valibot'
import type { ReadingApi } from '@korvani/contract'
import { chartKinds } from '../../charts/readings/chartKinds'
import { aspectReadingIn, leadOf, signReadingIn } from '../../charts/readings/otherCharts'
import {
  houseReading,
  houseText,
  nameOf,
  ownHouseReading,
  pointText,
  rulerInHouse,
  signOnHouse
} from '../../charts/readings/points'
import { pointName, sign, wholeNumber } from '../../core/checks'
import { Refusal, type Handlers } from '../../core/handlers'
import { texts } from '../../core/texts'

const house = sign
const introductions = texts<Record<string, { title: string; content: string }[]>>('western/techniques')

export const readingHandlers: Handlers<ReadingApi> = {
  '/Astro/GetPlanetInfo': ({ read }) => {
    const { planet_name: name, house: id, constellation, chart } = read(planetShape)
    const point = pointText(name)
    if (!point) throw new Refusal('这个星体还没有解读')
    const inHouse = ownHouseReading(name, id)
    return {
      name,
      c_name: point.name,
      key_words: point.key_words,
      description: lines(leadOf(chart), point.description),
      constellation: signReadingIn(chart, name, constellation),
      house: inHouse === undefined ? undefined : { house_id: id, description: inHouse }
    }
  },

  '/Astro/GetHouseInfo': ({ read }) => {
    const { id, constellation, planets, hosts, chart } = read(houseShape)
    const { title = '', description } = houseText(id) ?? {}
    const places = new Set(hosts.map(({ house }) => house))
    const rulers = [...places].map((place) => {
      const text = place && rulerInHouse(id, place)
      const names = hosts.filter(({ house }) => house === place).map(({ name }) => nameOf(name))
      return text && `宫主星${names.join('和')}落在第${place}宫。${text}`
    })
    const ofSign = constellation ? signOnHouse(id, constellation) : undefined
    return {
      name: title,
      description: lines(leadOf(chart), description, ofSign, ...rulers),
      planets: planets.map(({ name }) => ({ name, c_name: nameOf(name), ph_description: houseReading(name, id) }))
    }
  },

  '/Astro/GetAspectInfo': ({ read }) => {
    const { planet1_name, planet2_name, type, chart } = read(aspectShape)
    const description = aspectReadingIn(chart, planet1_name, planet2_name, type)
    if (!description) throw new Refusal('这组相位还没有解读')
    return { description }
  },

  '/Astro/Chart': ({ read }) => {
    const { id } = read(v.object({ id: wholeNumber }))
    const sections = introductions()[id]
    if (!sections) throw new Refusal('没有这种星盘的介绍')
    return { name: chartKinds[id] ?? '', list: sections.map(({ title, content }) => ({ title, list: [{ content }] })) }
  }
}

const lines = (...texts: (string | 0 | undefined)[]) => texts.filter(Boolean).join('\n')

const chart = v.optional(pointName)
const planetShape = v.object({
  chart,
  planet_name: pointName,
  house,
  constellation: sign,
  host_houses: v.array(house)
})
const houseShape = v.object({
  chart,
  id: house,
  constellation: v.optional(sign),
  planets: v.pipe(v.array(v.object({ name: pointName })), v.maxLength(300)),
  hosts: v.pipe(v.array(v.object({ name: pointName, constellation: sign, house: v.optional(house) })), v.maxLength(3))
})
const aspectShape = v.object({ chart, planet1_name: pointName, planet2_name: pointName, type: wholeNumber })
