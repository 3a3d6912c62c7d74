import type { ChartColours, SingleChart } from '@korvani/contract'
import { addDateAndFormat, yearsBetween } from '@/platform/dates'
import type { Settings } from '@/store/settings'
import { buildFirdariaPeriods, type FirdariaPart, type FirdariaPeriod } from '@/zodiac/periods/firdaria'
import { fadaDayNumberPerYearTypeArr } from '@/zodiac/periods/options'
import type { PeriodRings, PeriodState, PeriodTold } from '../layout/periodRings'
import { fadaRadiusMap } from '../layout/radii'

const degreesOfYear = 360 / 75

/** The 75 years that hold this moment, clockwise from the Sun by day and from the Moon by night. */
export function firdariaRings(
  chart: SingleChart,
  moment: string,
  { settingsFirdaria: { fadaType, fadaCalcType, fadaDayNumberPerYearType } }: Pick<Settings, 'settingsFirdaria'>,
  { fada }: ChartColours
): PeriodRings {
  const light = chart.planets.find(({ name }) => name === (chart.is_day ? 'Sun' : 'Moon'))?.lng ?? 0
  const daysOfYear = fadaDayNumberPerYearTypeArr[fadaDayNumberPerYearType]?.num ?? 365.25
  const now = yearsBetween(chart.date_time, moment, daysOfYear)
  const cycle = 75 * Math.trunc(now / 75)
  const angleAt = (age: number) => light - degreesOfYear * (age - cycle)

  const dateAt = (age: number) =>
    addDateAndFormat({ date: chart.date_time.slice(0, 10), addDay: age * daysOfYear, format: 'yyyy-MM-dd' })
  /** Before the birth nothing has begun, and nothing is marked. */
  const place = (start: number, end: number) => ({
    from: angleAt(end),
    to: angleAt(start),
    state: (now < 0 || end <= now ? 'past' : start <= now ? 'current' : 'future') as PeriodState
  })
  const lines = (start: number, end: number, digits: number) => [
    `${dateAt(start)} - ${dateAt(end)}`,
    `${start.toFixed(digits)}岁 - ${end.toFixed(digits)}岁`
  ]

  const periods = buildFirdariaPeriods(fadaType, chart.is_day, fadaCalcType).map((period) => {
    const start = cycle + period.age
    const end = start + period.yearNum
    const lord = { name: period.name, word: '大运' }
    return {
      ruler: period.name,
      ...place(start, end),
      // The nodes' few years leave no room for it.
      age: period.yearNum > 3 ? `${start}岁` : undefined,
      told: (): PeriodTold => ({ lords: [lord], lines: lines(start, end, 0) }),
      parts: period.children.map((part) => {
        const [from, to] = agesOf(part, period, cycle)
        return {
          ruler: part.name,
          ...place(from, to),
          told: (): PeriodTold => ({
            lords: [lord, { name: part.name, word: '小运' }],
            lines: lines(from, to, 2)
          })
        }
      })
    }
  })
  const parts = periods.flatMap(({ parts }) => parts)
  const isCurrent = ({ state }: { state: PeriodState }) => state === 'current'

  const { rOutCircle, rOutCircle1, rOutCircle2 } = fadaRadiusMap
  const coloursOf = (ring: 'out_circle' | 'inner_circle') => ({
    past: { ground: fada[`${ring}_background_past`], glyph: fada[`${ring}_color_past`] },
    current: { ground: fada[`${ring}_background_current`], glyph: fada[`${ring}_color_current`] },
    future: { ground: fada[`${ring}_background`], glyph: fada[`${ring}_color`] }
  })
  return {
    border: fada.border,
    now: now < 0 ? undefined : { angle: angleAt(now), colour: fada.current_line_color },
    lords: [...periods, ...parts].filter(isCurrent).map(({ ruler }) => ruler),
    rings: [
      {
        band: [rOutCircle1, rOutCircle2],
        word: '小运',
        periods: parts,
        colours: coloursOf('out_circle')
      },
      {
        band: [rOutCircle, rOutCircle1],
        word: '大运',
        periods,
        colours: coloursOf('inner_circle')
      }
    ]
  }
}

const agesOf = ({ start, num, total }: FirdariaPart, { age, yearNum }: FirdariaPeriod, cycle: number) =>
  [start, start + num].map((steps) => cycle + age + (yearNum * steps) / total) as [number, number]
