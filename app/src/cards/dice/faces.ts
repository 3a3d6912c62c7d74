import type { DiceRoll } from '@korvani/contract'
import { planetNames } from '@/zodiac/points'
import { constellationNames } from '@/zodiac/signNames'

/** The planet die's faces, 1 to 12. */
export const planets = [
  'Sun',
  'Moon',
  'Mercury',
  'Venus',
  'Mars',
  'Jupiter',
  'Saturn',
  'Uranus',
  'Neptune',
  'Pluto',
  'NorthNode',
  'SouthNode'
] as const

export const planetOf = ({ planet }: DiceRoll) => planets[planet - 1] ?? 'Sun'
export const planetName = (roll: DiceRoll) => planetNames.get(planetOf(roll))?.name ?? ''
export const signName = ({ sign }: DiceRoll) => constellationNames[sign - 1] ?? ''
