import type { VedicApi } from '@korvani/contract'
import { Refusal, type Handlers } from '../core/handlers'
import { bhavaChart, chartSeenFrom, divisionChart } from './chart'
import { exportText } from './exportText'
import { points } from './points'
import { chartReply } from './reply'
import { divisionShape, methodsShape, momentShape, sexShape, seenFromShape } from './request'
import { skyAt } from './sky'
import { shadbala } from './strength/shadbala'

export const vedicHandlers: Handlers<VedicApi> = {
  '/Vedic/ChartData': ({ readPart }) => {
    const sky = skyAt(readPart(momentShape))
    const { division, house_change } = readPart(divisionShape)
    const { division_options } = readPart(methodsShape)
    return chartReply(sky, divisionChart(sky, division, division_options, house_change))
  },

  '/Vedic/PlanetChartData': ({ readPart }) => {
    const sky = skyAt(readPart(momentShape))
    return chartReply(sky, chartSeenFrom(sky, readPart(seenFromShape).planet_name))
  },

  '/Vedic/BhavaChartData': ({ readPart }) => {
    const sky = skyAt(readPart(momentShape))
    return chartReply(sky, bhavaChart(sky))
  },

  '/Vedic/GetVimsottariDasaPlanets': ({ readPart }) => {
    const sky = skyAt(readPart(momentShape))
    return points.map((name) => ({ name, lng: sky.points[name].lng }))
  },

  '/Vedic/GetShadBala': ({ readPart }) => {
    const sky = skyAt(readPart(momentShape))
    if (!sky.day) throw new Refusal('星力要从日出算起，这一天当地的太阳不升不落，算不出来')
    return shadbala(sky, sky.day)
  },

  '/Vedic/ExportForAI': ({ readPart }) => {
    const { division_options } = readPart(methodsShape)
    return exportText(skyAt(readPart(momentShape)), division_options, readPart(sexShape).sex)
  }
}
