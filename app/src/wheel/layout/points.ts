import type { ChartPoint } from '@korvani/contract'
import { planetIconMap, planetNames } from '../points'
import { constellationAbbrs } from '../signs'
import { spreadGlyphs } from '../spreadGlyphs'
import { circlePath, linePath, placeAt, sectorPath, type Layer, type Mark } from './layer'
import type { WheelLook } from './look'
import { pointPaint, type Emphasis } from './paint'
import { isArabic } from './shownPoints'
import { degreeParts } from './signs'

/** Where the points of a wheel have their true positions, and aspect lines their ends. */
export interface PointRadii {
  rAspectPoint: number
  rCoreAspectPoint: number
  /** On classic wheels, where the pointers to the glyphs begin. */
  rPlanetPoint: number
}

/** One ring of points. Glyphs move along it until each has its room. */
export interface PointRing {
  points: readonly ChartPoint[]
  /** The radius of the glyphs on classic wheels, and that of the outer ends of the rows on professional ones. */
  rPlanetIcon: number
  rCorePlanetPoint: number
  /** How many degrees neighbouring glyphs keep apart. */
  orb: number
}

export interface PointStyle extends Emphasis {
  /** Arabic points are written in full. */
  arabicFullWord?: boolean
}

export function layoutPlanets(
  ring: PointRing,
  radii: PointRadii,
  look: WheelLook,
  style: PointStyle
): Layer<ChartPoint> {
  const angles = spreadGlyphs(
    ring.points.map(({ lng }) => lng),
    ring.orb
  )
  const placed = ring.points.map((point, index) => ({ point, angle: angles[index] ?? point.lng }))
  const layer = look.isProfessional ? rows(placed, ring, look, style) : glyphs(placed, ring, radii, look, style)
  const [inner, outer] = look.isProfessional
    ? [ring.rCorePlanetPoint - 115, ring.rCorePlanetPoint + 20]
    : [ring.rPlanetIcon - 30, ring.rPlanetIcon + 30]
  return {
    ...layer,
    areas: placed.map(({ point, angle }) => ({
      d: sectorPath(angle - ring.orb / 2, angle + ring.orb / 2, [inner, outer]),
      name: planetNames.get(point.name)?.name ?? point.name,
      target: point
    })),
    ground: look.colours.inner_circle2_background
  }
}

interface Placed {
  point: ChartPoint
  /** Of its glyph. */
  angle: number
}

/** Each glyph with a pointer to its position, which is a ring while the point is retrograde. */
function glyphs(placed: Placed[], { rPlanetIcon }: PointRing, radii: PointRadii, look: WheelLook, style: PointStyle) {
  const { colours } = look
  const paint = pointPaint(look, style)
  const pointers = placed.map(({ point, angle }) =>
    linePath(placeAt(point.lng, radii.rPlanetPoint), placeAt(angle, rPlanetIcon - 20))
  )
  return {
    shapes: [
      { d: pointers.join(''), stroke: colours.planet_line },
      ...placed.map(({ point }) => {
        const colour = paint.dot(point)
        const d = circlePath(4.5, placeAt(point.lng, radii.rAspectPoint))
        return { d, stroke: colour, fill: point.speed < 0 ? colours.inner_circle2_background : colour }
      })
    ],
    marks: placed.map(({ point, angle }) => ({
      ...shortName(point, look, 28),
      colour: paint.glyph(point),
      ...placeAt(angle, rPlanetIcon)
    }))
  }
}

/** Each glyph with its degree, sign and minute, written towards the centre. */
function rows(placed: Placed[], { rCorePlanetPoint }: PointRing, look: WheelLook, style: PointStyle) {
  const paint = pointPaint(look, style)
  return {
    marks: placed.flatMap(({ point, angle }): Mark[] => {
      const { constellation, speed } = point
      const inFull = style.arabicFullWord && isArabic(point) && !hasGlyph(point, look)
      const name = inFull ? fullName(point, angle) : { ...shortName(point, look, 26), length: 32 }
      // Texts are wider than high: the flatter a row lies, the more room they need in it.
      const stretch = 1 + 0.2 * Math.abs(Math.cos((angle * Math.PI) / 180))
      const at = (inwards: number) => placeAt(angle, rCorePlanetPoint + 32 - name.length - inwards * stretch)

      const { degree, minute } = degreeParts(point.degree_str)
      const sign = look.inWords
        ? { text: constellationAbbrs[constellation - 1], size: 19 }
        : { glyph: `constellation${constellation}`, size: 20 }
      const marks = [
        { ...name, colour: paint.glyph(point), ...placeAt(angle, rCorePlanetPoint + 16 - name.length / 2) },
        { ...sign, colour: paint.sign(point), ...at(50) }
      ]
      // Names that are written in full leave no room for more.
      if (inFull && !planetIconMap.has(point.name)) return marks
      return [
        ...marks,
        { text: degree, size: 20, colour: paint.degree(point), ...at(27) },
        { text: minute, size: 18, colour: paint.degree(point), ...at(72) },
        ...(speed < 0 ? [{ text: 'R', size: 16, colour: paint.retrograde(point), ...at(90) }] : [])
      ]
    })
  }
}

const hasGlyph = ({ name }: ChartPoint, { inWords }: WheelLook) => !inWords && planetIconMap.has(name)

const shortName = (point: ChartPoint, look: WheelLook, textSize: number) =>
  hasGlyph(point, look)
    ? { glyph: point.name, size: 32 }
    : { text: planetNames.get(point.name)?.abbr ?? point.name.charAt(0), size: textSize }

/** Reads along the radius, and is never upside down. */
function fullName({ name }: ChartPoint, angle: number) {
  const text = planetNames.get(name)?.name ?? name
  const size = Math.min(24, 120 / text.length)
  const isRight = Math.cos((angle * Math.PI) / 180) < 0
  return { text, size, length: size * text.length, turn: isRight ? 180 - angle : -angle }
}
