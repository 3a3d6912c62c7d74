import type { ChartDataReply, ChartName, SingleChart } from '@korvani/contract'
import type { ReadPart } from '../core/answers'
import { doubleChart, singleChart } from './chart'
import { birthShape, placeShape, settingsShape, transitPlaceShape, transitShape, type ChartSettings } from './request'
import { signReading } from './signReadings'
import { skyAt, type Sky } from './sky'
import { turnHouses } from './turnHouses'

/** How each kind of chart is made. */
export const kinds: Record<ChartName, (read: ReadPart) => ChartDataReply> = {
  natal: (read) => {
    const settings = read(settingsShape)
    const chart = turnedChart(birthSky(read, settings), settings)
    return { single_chart: { ...chart, planet_infos: planetInfos(chart) } }
  },

  /** The birth as if it had happened elsewhere: the app sends the other place as the birth's. */
  reLocation: (read) => {
    const settings = read(settingsShape)
    return { single_chart: turnedChart(birthSky(read, settings), settings) }
  },

  /** The sky of the chosen moment over the chosen place. */
  datetime: (read) => {
    const settings = read(settingsShape)
    return { single_chart: turnedChart(skyAt(read(transitShape), read(placeShape), settings), settings) }
  },

  transit: (read) => {
    const settings = read(settingsShape)
    const today = skyAt(read(transitShape), read(transitPlaceShape), settings)
    return { double_chart: doubleChart(today, birthSky(read, settings), settings) }
  }
}

const birthSky = (read: ReadPart, settings: ChartSettings) => skyAt(read(birthShape), read(placeShape), settings)

const turnedChart = (sky: Sky, settings: ChartSettings) => singleChart(turnHouses(sky, settings), settings)

const planetInfos = ({ planets }: SingleChart): SingleChart['planet_infos'] =>
  planets.flatMap(({ name, constellation }) => {
    const description = signReading(name, constellation)
    return description ? { name, constellation, constellation_info: { description } } : []
  })
