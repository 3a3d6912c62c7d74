import type { ChartPoint } from '@korvani/contract'
import { getPointColor, getSignColor } from '@/zodiac/colours'
import { planetIconMap } from '@/zodiac/points'
import { termRuler } from '@/zodiac/rulers'
import type { Shape } from './layer'
import type { WheelLook } from './look'

/** The colours of a point and of what is written about it. */
export function pointPaint(look: WheelLook) {
  const { colours, lords, markedHosts, pointColourType } = look
  const lit = lords ?? markedHosts
  const unlessGrey = (colourOf: (point: ChartPoint) => string) => (point: ChartPoint) =>
    !lit || lit.includes(point.name) ? colourOf(point) : greyOf(look)
  const text = (colourOf: (point: ChartPoint) => string) =>
    unlessGrey(pointColourType === 2 ? (point) => directionColour(point, look) : colourOf)

  return {
    glyph: unlessGrey((point) => glyphColour(point, look)),
    dot: unlessGrey(({ name }) => getPointColor(name)),
    sign: text(({ constellation }) => getSignColor(constellation)),
    degree: text(() => colours.degree_color),
    retrograde: text(() => '#f5627a')
  }
}

/**
 * What has kept its colour lies over what is grey. Shapes that look alike are one: a browser takes longer over paths than
 * over what they hold.
 */
export function greyFirst(shapes: readonly Shape[], look: WheelLook) {
  const grey = greyOf(look)
  const joined = new Map<string, Shape>()
  for (const shape of shapes) {
    const key = `${shape.stroke} ${shape.fill} ${shape.width} ${shape.dashes}`
    const alike = joined.get(key)
    if (alike) alike.d += shape.d
    else joined.set(key, { ...shape })
  }
  return [...joined.values()].sort((a, b) => Number(b.stroke === grey) - Number(a.stroke === grey))
}

export const greyOf = ({ grey, colours }: WheelLook) => grey ?? colours.fada.gray_color

const directionColour = ({ speed }: ChartPoint, { colours: { professional } }: WheelLook) =>
  speed < 0 ? professional.planet_r_color : professional.planet_color

function glyphColour(point: ChartPoint, look: WheelLook) {
  const { name, constellation, degree } = point
  const hasGlyph = planetIconMap.has(name)
  // Arabic points keep their own colour, but for these two ways of professional wheels.
  if (hasGlyph || look.isProfessional) {
    if (look.pointColourType === 1) return getSignColor(constellation)
    // Classic wheels tell the direction by the dots.
    if (look.pointColourType === 2)
      return look.isProfessional ? directionColour(point, look) : look.colours.house_line_main
  }
  const isByTerm = hasGlyph && look.pointColourType === 3
  return getPointColor(isByTerm ? termRuler(constellation, degree, look.termType) : name)
}
