import type { ChartDataReply, ChartName } from '@korvani/contract'
import type { ReadPart } from '../core/answers'
import { doubleChart, singleChart } from './chart'
import { birthShape, placeShape, settingsShape, transitPlaceShape, transitShape } from './request'
import { skyAt } from './sky'

/** How each kind of chart is made. */
export const kinds: Record<ChartName, (read: ReadPart) => ChartDataReply> = {
  natal: (read) => {
    const settings = read(settingsShape)
    return { single_chart: singleChart(skyAt(read(birthShape), read(placeShape), settings), settings) }
  },

  /** The sky of the chosen moment over the chosen place. */
  datetime: (read) => {
    const settings = read(settingsShape)
    return { single_chart: singleChart(skyAt(read(transitShape), read(placeShape), settings), settings) }
  },

  /** The birth as if it had happened elsewhere; the app sends the other place. */
  reLocation: (read) => {
    const settings = read(settingsShape)
    return { single_chart: singleChart(skyAt(read(birthShape), read(placeShape), settings), settings) }
  },

  transit: (read) => {
    const settings = read(settingsShape)
    const natal = skyAt(read(birthShape), read(placeShape), settings)
    const today = skyAt(read(transitShape), read(transitPlaceShape), settings)
    return { double_chart: doubleChart(today, natal, settings) }
  }
}
