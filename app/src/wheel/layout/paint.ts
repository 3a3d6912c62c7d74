import type { ChartPoint } from '@korvani/contract'
import { getPointColor, getSignColor } from '../colours'
import { planetIconMap } from '../points'
import { termRuler } from '../rulers'
import type { WheelLook } from './look'

/** What is singled out on a wheel; all other points turn grey. */
export interface Emphasis {
  /** The rulers of the running periods, where a wheel stands inside rings of them. */
  lords?: readonly string[]
  /** The sign rulers that the user has marked on a classic wheel. */
  markedHosts: readonly string[]
}

/** The colours of a point and of what is written about it. */
export function pointPaint(look: WheelLook, { lords, markedHosts }: Emphasis) {
  const { colours, isProfessional, pointColourType } = look
  const hasMarks = !isProfessional && markedHosts.length > 0
  const isGrey = ({ name }: ChartPoint) => (lords ? !lords.includes(name) : hasMarks && !markedHosts.includes(name))
  const unlessGrey = (colourOf: (point: ChartPoint) => string) => (point: ChartPoint) =>
    isGrey(point) ? colours.fada.gray_color : colourOf(point)

  const direction = ({ speed }: ChartPoint) =>
    speed < 0 ? colours.professional.planet_r_color : colours.professional.planet_color
  const byDirection = (other: (point: ChartPoint) => string) => (pointColourType === 2 ? direction : other)

  return {
    glyph: unlessGrey((point) => glyphColour(point, look, direction)),
    dot: unlessGrey(({ name }) => getPointColor(name)),
    sign: unlessGrey(byDirection(({ constellation }) => getSignColor(constellation))),
    degree: unlessGrey(byDirection(() => colours.degree_color)),
    retrograde: unlessGrey(byDirection(() => '#f5627a'))
  }
}

function glyphColour(point: ChartPoint, look: WheelLook, direction: (point: ChartPoint) => string) {
  const { name, constellation, degree } = point
  const { isProfessional, pointColourType, termType } = look
  // Words keep their own colour on classic wheels.
  const isFree = isProfessional || planetIconMap.has(name)
  if (pointColourType === 1 && isFree) return getSignColor(constellation)
  // Classic wheels tell the direction by the dots.
  if (pointColourType === 2 && isFree) return isProfessional ? direction(point) : look.colours.house_line_main
  if (pointColourType === 3 && planetIconMap.has(name)) return getPointColor(termRuler(constellation, degree, termType))
  return getPointColor(name)
}
