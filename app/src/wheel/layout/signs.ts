import { getPointColor, getSignColor } from '../colours'
import { degreeParts } from '../degreeText'
import { interceptedSignLabels } from '../interceptedSigns'
import { planetNames } from '../points'
import { constellationAbbrs, constellationList } from '../signs'
import { spreadGlyphs } from '../spreadGlyphs'
import { bandsOf, type Circle, type FrameRadii } from './bands'
import { circlePath, placeAt, sectorPath, type Band, type Layer, type Mark } from './layer'
import type { WheelLook } from './look'

/** The names of the signs, on classic wheels with their rulers. A tap tells the ruler's key. */
export function layoutSignIcons(circle: Circle, radii: FrameRadii, look: WheelLook): Layer<string> {
  const { signs: band } = bandsOf(radii)
  const radius = (band[0] + band[1]) / 2
  const ground = look.colours.out_circle_background
  if (!look.hasSignAreas) return { marks: cuspMarks(circle, radius, look), ground }

  const signs = Object.entries(constellationList).map(([key, { name, host }]) => {
    const sign = Number(key)
    return { sign, name, host, middle: (circle.constellations[sign] ?? 0) + 15 }
  })
  const names = signs.map(({ sign, middle }) => signMark(sign, middle, radius, look))
  if (look.isProfessional) return { marks: names, ground }

  // The first ruler stands before the name of the sign, a second one behind it.
  const hosts = signs.flatMap(({ name, host, middle }) =>
    host.map((ruler, index) => hostLabel(ruler, name, middle + (index === 0 ? -8 : 8), band, look))
  )
  return {
    shapes: hosts.flatMap(({ badge }) => badge ?? []),
    marks: [...names, ...hosts.map(({ mark }) => mark)],
    areas: hosts.map(({ area }) => area),
    ground
  }
}

const signMark = (sign: number, angle: number, radius: number, { inWords }: WheelLook): Mark => ({
  ...(inWords ? { text: constellationAbbrs[sign - 1], size: 27 } : { glyph: `constellation${sign}`, size: 30 }),
  colour: getSignColor(sign),
  ...placeAt(angle, radius)
})

/** A marked ruler stands white on a badge. */
function hostLabel(host: string, sign: string, angle: number, band: Band, look: WheelLook) {
  const { name = host, abbr } = planetNames.get(host) ?? {}
  const place = placeAt(angle, (band[0] + band[1]) / 2)
  const colour = getPointColor(host)
  const mark = { ...(look.inWords ? { text: abbr } : { glyph: host }), size: 22, ...place }
  const area = { d: sectorPath(angle - 4, angle + 4, band), name: `${sign}座主星${name}`, target: host }
  return look.markedHosts?.includes(host)
    ? { area, mark: { ...mark, colour: '#ffffff', ground: colour }, badge: { d: circlePath(15, place), fill: colour } }
    : { area, mark: { ...mark, colour } }
}

/** From the middle of a cusp's sign to that of its degree or minute. */
const aside = 30

/** Each cusp's sign between its degree and its minute, and the signs without a cusp. */
function cuspMarks({ houses }: Circle, radius: number, look: WheelLook) {
  const cusps = Object.values(houses)
  const step = ((aside / radius) * 180) / Math.PI
  // Far in the north and south some houses are narrower than what is written at their cusps.
  const angles = spreadGlyphs(
    cusps.map(({ lng }) => lng),
    2.9 * step
  )
  const text = { size: 19, colour: look.colours.degree_color }
  return cusps.flatMap((cusp, index): Mark[] => {
    const angle = angles[index] ?? cusp.lng
    const { degree, minute } = degreeParts(cusp.degree_str)
    const next = cusps[(index + 1) % 12] ?? cusp
    return [
      signMark(cusp.constellation, angle, radius, look),
      { text: degree, ...text, ...placeAt(angle + step, radius) },
      { text: minute, ...text, ...placeAt(angle - step, radius) },
      ...interceptedSignLabels(cusp, next).map(({ sign, lng }) => signMark(sign, lng, radius, look))
    ]
  })
}
