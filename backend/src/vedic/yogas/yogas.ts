import type { VedicYoga } from '@korvani/contract'
import { texts } from '../../core/texts'
import { beneficsOf } from '../benefics'
import type { SignChart } from '../chart'
import type { VedicSky } from '../sky'
import { figures, scatterings } from './figures'
import { houseYogas } from './houseYogas'
import { lightYogas } from './lightYogas'
import { lordYogas } from './lordYogas'
import { viewOf, type Tests } from './view'

/** Name and meaning of each. */
const yogaTexts = texts<Record<string, Omit<VedicYoga, 'name' | 'id'>>>('vedic/yogas')

/** The yogas of a chart in the order of their groups. */
export function yogasOf(sky: VedicSky, chart: SignChart): VedicYoga[] {
  const view = viewOf(chart, beneficsOf(sky, chart))
  const holdIn = (tests: Tests) => Object.keys(tests).filter((name) => tests[name]?.(view))

  const figure = holdIn(figures)
  // How far the planets are scattered only counts where they draw no figure.
  const names = [
    ...holdIn(lightYogas),
    ...figure,
    ...(figure.length ? [] : holdIn(scatterings)),
    ...holdIn(lordYogas),
    ...holdIn(houseYogas)
  ]
  return names.flatMap((name) => {
    const text = yogaTexts()[name]
    return text ? { name, id: name, ...text } : []
  })
}
