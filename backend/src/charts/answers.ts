import * as v from 'valibot'
import type { ChartApi, ChartName, SingleChart } from '@korvani/contract'
import type { Answers } from '../core/answers'
import { signReading } from '../readings/points'
import { doubleChart, singleChart } from './chart'
import { kinds } from './kinds/kinds'
import { secondPresetShape, settingsShape } from './request'
import { turnHouses } from './turnHouses'

const nameShape = v.object({ chartName: v.picklist(Object.keys(kinds) as ChartName[], '没有这种星盘') })

export const chartAnswers: Answers<ChartApi> = {
  '/Astro/ChartData': ({ readPart }) => {
    const { chartName } = readPart(nameShape)
    const settings = readPart(settingsShape)
    const { single, double, division } = kinds[chartName](readPart)
    const chart = single && singleChart(turnHouses(single(settings), settings), settings)
    const { chart2 } = readPart(secondPresetShape)
    const secondSettings = { ...settings, ...chart2 }
    return {
      single_chart: chart && {
        ...chart,
        ...(division && { division: division(settings) }),
        ...(chartName === 'natal' && { planet_infos: planetInfos(chart) })
      },
      double_chart: double && doubleChart(double(secondSettings), secondSettings)
    }
  }
}

const planetInfos = ({ planets }: SingleChart): SingleChart['planet_infos'] =>
  planets.flatMap(({ name, constellation }) => {
    const reading = signReading(name, constellation)
    return reading ? { name, constellation, constellation_info: { description: reading.description } } : []
  })
