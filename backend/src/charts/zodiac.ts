import type { Dignity } from '@korvani/contract'

/** Into 0 to below 360. Written without %, which takes ten times longer and is used a thousand times a chart. */
export function clear360(degrees: number) {
  const turned = degrees - 360 * Math.floor(degrees / 360)
  return turned >= 360 ? 0 : turned
}

/** The way from one longitude to another, by the shorter side: positive with the signs, from above -180 to 180. */
export function arc(from: number, to: number) {
  const way = clear360(to - from)
  return way > 180 ? way - 360 : way
}

/** 1 for Aries. */
export const signOf = (lng: number) => Math.floor(lng / 30) + 1

export const signNames = [
  '白羊',
  '金牛',
  '双子',
  '巨蟹',
  '狮子',
  '处女',
  '天秤',
  '天蝎',
  '射手',
  '摩羯',
  '水瓶',
  '双鱼'
]

/** 5°07': whole minutes, as charts are read, so that nothing stands in a sign before it gets there. */
export function degreeText(degrees: number) {
  const minutes = Math.floor(degrees * 60 + 1e-9)
  return (texts[minutes] ??= `${Math.floor(minutes / 60)}°${String(minutes % 60).padStart(2, '0')}'`)
}
const texts: string[] = []

/** A planet at home in a sign is in detriment in the sign across, one exalted there falls in it. */
export function dignityOf(planet: string, sign: number): Dignity {
  const across = ((sign + 5) % 12) + 1
  const { homes, exaltation } = dignities.get(planet) ?? {}
  if (homes?.includes(sign)) return 1
  if (homes?.includes(across)) return 2
  if (exaltation === sign) return 3
  return exaltation === across ? 4 : 0
}

/** Where it is strongest beside its own signs. */
export const exaltationOf = (planet: string) => dignities.get(planet)?.exaltation

/** By sign, as they were before the outer planets were known. */
export const rulers = [
  'Mars',
  'Venus',
  'Mercury',
  'Moon',
  'Sun',
  'Mercury',
  'Venus',
  'Mars',
  'Jupiter',
  'Saturn',
  'Saturn',
  'Jupiter'
] as const

const dignities = new Map<string, { homes: number[]; exaltation?: number }>([
  ['Sun', { homes: [5], exaltation: 1 }],
  ['Moon', { homes: [4], exaltation: 2 }],
  ['Mercury', { homes: [3, 6], exaltation: 6 }],
  ['Venus', { homes: [2, 7], exaltation: 12 }],
  ['Mars', { homes: [1, 8], exaltation: 10 }],
  ['Jupiter', { homes: [9, 12], exaltation: 4 }],
  ['Saturn', { homes: [10, 11], exaltation: 7 }],
  ['Uranus', { homes: [11] }],
  ['Neptune', { homes: [12] }],
  ['Pluto', { homes: [8] }]
])
