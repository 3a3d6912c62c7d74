import { getPointColor, getSignColor } from '../colours'
import { interceptedSignLabels } from '../interceptedSigns'
import { planetNames } from '../points'
import { constellationAbbrs, constellationList } from '../signs'
import { bandsOf, type Circle, type FrameRadii } from './frame'
import { circlePath, placeAt, sectorPath, type Band, type Layer, type Mark } from './layer'
import type { WheelLook } from './look'

/** The names of the signs, on classic wheels with their rulers. A tap tells the ruler's key. */
export function layoutSignIcons(
  circle: Circle,
  radii: FrameRadii,
  look: WheelLook,
  markedHosts: readonly string[]
): Layer<string> {
  const { signs: band } = bandsOf(radii)
  const radius = (band[0] + band[1]) / 2
  const ground = look.colours.out_circle_background
  if (!look.hasSignAreas) return { marks: cuspMarks(circle, radius, look), ground }

  const middles = Object.keys(constellationList).map((sign) => ({
    sign: Number(sign),
    angle: (circle.constellations[Number(sign)] ?? 0) + 15
  }))
  const marks = middles.map(({ sign, angle }) => signMark(sign, angle, radius, look))
  if (look.isProfessional) return { marks, ground }

  const hosts = middles.flatMap(({ sign, angle }) => hostsOf(sign, angle, band))
  const isMarked = (host: string) => markedHosts.includes(host)
  return {
    shapes: hosts
      .filter(({ name }) => isMarked(name))
      .map(({ name, place }) => ({ d: circlePath(16, place), fill: getPointColor(name) })),
    marks: [
      ...marks,
      ...hosts.map(({ name, place }) => ({
        ...(look.inWords ? { text: planetNames.get(name)?.abbr } : { glyph: name }),
        size: 22,
        colour: isMarked(name) ? '#ffffff' : getPointColor(name),
        ...place
      }))
    ],
    areas: hosts.map(({ name, area }) => ({ d: area, name: planetNames.get(name)?.name ?? name, target: name })),
    ground
  }
}

/** The first ruler stands before the name of the sign, a second one behind it. */
const hostsOf = (sign: number, middle: number, band: Band) =>
  (constellationList[sign]?.host ?? []).map((name, index) => {
    const angle = middle + (index === 0 ? -8 : 8)
    return {
      name,
      place: placeAt(angle, (band[0] + band[1]) / 2),
      area: sectorPath(angle - 4, angle + 4, band)
    }
  })

const signMark = (sign: number, angle: number, radius: number, { inWords }: WheelLook): Mark => ({
  ...(inWords ? { text: constellationAbbrs[sign - 1], size: 27 } : { glyph: `constellation${sign}`, size: 30 }),
  colour: getSignColor(sign),
  ...placeAt(angle, radius)
})

/** Each cusp's sign between its degree and its minute, and the signs without a cusp. */
const cuspMarks = ({ houses }: Circle, radius: number, look: WheelLook) =>
  Object.values(houses).flatMap((cusp, index, all): Mark[] => {
    const { lng, constellation, degree_str } = cusp
    const { degree, minute } = degreeParts(degree_str)
    const text = { size: 19, colour: look.colours.degree_color }
    const next = all[(index + 1) % 12] ?? cusp
    return [
      signMark(constellation, lng, radius, look),
      { text: degree, ...text, ...placeAt(lng + 5, radius) },
      { text: minute, ...text, ...placeAt(lng - 5, radius) },
      ...interceptedSignLabels(cusp, next).map(({ sign, lng }) => signMark(sign, lng, radius, look))
    ]
  })

/** 5°07' apart: 5° and 7'. */
export function degreeParts(text: string) {
  const [degree = '', minute = ''] = text.split('°')
  return { degree: `${parseInt(degree)}°`, minute: `${parseInt(minute)}'` }
}
