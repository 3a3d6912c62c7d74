import type { ChartPoint } from '@korvani/contract'
import { planetNames } from '@/zodiac/points'
import { circlePath, glyphGround, linePath, placeAt, reach, sectorPath, type Band, type Layer } from './layer'
import type { WheelLook } from './look'
import { greyFirst, pointPaint } from './paint'
import type { PlacedPoint, PointRing } from './pointRing'
import { layoutRows, nameMark } from './rows'
import { spreadGlyphs } from './spreadGlyphs'

/** Where the points of a wheel have their true positions, and aspect lines their ends. */
export interface PointRadii {
  rAspectPoint: number
  rCoreAspectPoint: number
  /** On classic wheels, where the pointers to the glyphs begin. */
  rPlanetPoint: number
}

export function layoutPlanets(wanted: PointRing, radii: PointRadii, look: WheelLook): Layer<ChartPoint> {
  // More points than fit share the circle evenly.
  const ring = { ...wanted, orb: Math.min(wanted.orb, 355 / wanted.points.length) }
  const { points, orb, rPlanetIcon, rCorePlanetPoint, rRowEnd } = ring
  const angles = spreadGlyphs(
    points.map(({ lng }) => lng),
    orb
  )
  const placed = points.map((point, index) => ({ point, angle: angles[index] ?? point.lng }))
  const band: Band = look.isProfessional ? [rRowEnd, rCorePlanetPoint + 20] : [rPlanetIcon - 50, rPlanetIcon + 30]
  return {
    ...(look.isProfessional ? layoutRows(placed, ring, look) : layoutGlyphs(placed, ring, radii, look)),
    areas: () =>
      placed.map(({ point, angle }) => ({
        d: sectorPath(...reach(angle, angles, 3 * orb), band),
        name: planetNames.get(point.name)?.name ?? point.name,
        target: point
      }))
  }
}

/** Glyphs with pointers to the positions, which are hollow while a point is retrograde. */
function layoutGlyphs(placed: readonly PlacedPoint[], ring: PointRing, radii: PointRadii, look: WheelLook) {
  const { rPlanetIcon, orb } = ring
  const { colours } = look
  const paint = pointPaint(look)
  const room = (rPlanetIcon * orb * Math.PI) / 180
  const pointers = (points: readonly PlacedPoint[], end: number) =>
    points.map(({ point, angle }) => linePath(placeAt(point.lng, radii.rPlanetPoint), placeAt(angle, end))).join('')
  const isStraight = ({ point, angle }: PlacedPoint) => Math.abs(angle - point.lng) < 0.5
  const dots = placed.map(({ point }) => {
    const colour = paint.dot(point)
    const fill = point.speed < 0 ? colours.inner_circle2_background : colour
    return { d: circlePath(4.5, placeAt(point.lng, radii.rAspectPoint)), stroke: colour, fill }
  })
  const size = Math.min(32, room)
  const marks = placed.map(({ point, angle }) => ({
    ...nameMark(point, look, size),
    colour: paint.glyph(point),
    ...placeAt(angle, rPlanetIcon)
  }))
  return {
    ground: colours.inner_circle2_background,
    shapes: [
      // The axes end at the glyphs of their own points, where a pointer would run along them.
      { d: pointers(placed.filter(isStraight), rPlanetIcon), stroke: colours.inner_circle2_background, width: 4 },
      { d: pointers(placed, rPlanetIcon - 20), stroke: colours.planet_line },
      glyphGround(marks, colours.inner_circle2_background),
      ...greyFirst(dots, look)
    ],
    marks
  }
}
