import * as v from 'valibot'
import type { ChartApi, ChartName, SingleChart } from '@korvani/contract'
import { doubleChart, singleChart } from '../../charts/chart'
import { signReading } from '../../charts/readings/points'
import { secondPresetShape, settingsShape, type ChartSettings } from '../../charts/request'
import { turnHouses } from '../../charts/turnHouses'
import type { Handlers } from '../../core/handlers'
import { withSpecula } from '../../timing/directions/speculum'
import { kinds } from './kinds'

const nameShape = v.object({ chartName: v.picklist(Object.keys(kinds) as ChartName[], '没有这种星盘') })

export const chartHandlers: Handlers<ChartApi> = {
  '/Astro/ChartData': ({ readPart }) => {
    const { chartName } = readPart(nameShape)
    const settings = readPart(settingsShape)
    const { single, double, secondDouble, isAboutRings, ...more } = kinds[chartName](readPart)
    const { division, speculumLat, risingTimes } = more
    const otherSettings = { ...settings, ...readPart(secondPresetShape).chart2 }
    const [ofSingle, ofDouble] = isAboutRings ? [otherSettings, settings] : [settings, otherSettings]
    const chart = single && singleChart(turnHouses(single(ofSingle), ofSingle), ofSingle)
    const rings = (view: typeof double, settings: ChartSettings) => {
      const chart = view && doubleChart(view(settings), settings)
      return chart && speculumLat !== undefined ? withSpecula(chart, speculumLat) : chart
    }
    return {
      single_chart: chart && {
        ...chart,
        ...(division && { division: division(settings) }),
        ...(chartName === 'natal' && { planet_infos: planetInfos(chart) })
      },
      double_chart: rings(double, ofDouble),
      double_chart2: rings(secondDouble, settings),
      ascensional_table: risingTimes?.(settings).map((rising_times) => ({ rising_times }))
    }
  }
}

const planetInfos = ({ planets }: SingleChart): SingleChart['planet_infos'] =>
  planets.flatMap(({ name, constellation }) => {
    const reading = signReading(name, constellation)
    return reading ? { name, constellation, constellation_info: { description: reading.description } } : []
  })
