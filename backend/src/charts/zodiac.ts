import type { Dignity } from '@korvani/contract'

/** Into 0 to below 360. */
export const clear360 = (degrees: number) => ((degrees % 360) + 360) % 360

/** The way from one longitude to another, by the shorter side: positive with the signs, from above -180 to 180. */
export function arc(from: number, to: number) {
  const way = clear360(to - from)
  return way > 180 ? way - 360 : way
}

/** 1 for Aries. */
export const signOf = (lng: number) => Math.floor(lng / 30) + 1

/** 5°07': whole minutes, as charts are read, so that nothing stands in a sign before it gets there. */
export function degreeText(degrees: number) {
  const minutes = Math.floor(degrees * 60 + 1e-9)
  return (texts[minutes] ??= `${Math.floor(minutes / 60)}°${String(minutes % 60).padStart(2, '0')}'`)
}
const texts: string[] = []

/** A planet at home in a sign is in detriment in the sign across, one exalted there falls in it. */
export function dignityOf(planet: string, sign: number): Dignity {
  const across = ((sign + 5) % 12) + 1
  if (homes[planet]?.includes(sign)) return 1
  if (homes[planet]?.includes(across)) return 2
  if (exaltations[planet] === sign) return 3
  return exaltations[planet] === across ? 4 : 0
}

const homes: Record<string, number[]> = {
  Sun: [5],
  Moon: [4],
  Mercury: [3, 6],
  Venus: [2, 7],
  Mars: [1, 8],
  Jupiter: [9, 12],
  Saturn: [10, 11],
  Uranus: [11],
  Neptune: [12],
  Pluto: [8]
}
const exaltations: Record<string, number> = { Sun: 1, Moon: 2, Mercury: 6, Venus: 12, Mars: 10, Jupiter: 4, Saturn: 7 }
