import { limitSameDegreeOrbTypeArr } from './options'

/** Whether two degrees of signs count as one, by the user's settings: the same whole degree, or so near. */
export function isLimitSameDegree(
  one: number,
  other: number,
  { limitSameDegreeType, limitSameDegreeOrbType }: { limitSameDegreeType: number; limitSameDegreeOrbType: number }
) {
  if (limitSameDegreeType === 0) return Math.trunc(one) === Math.trunc(other)
  if (limitSameDegreeType !== 1) return false
  const apart = Math.abs(one - other)
  // The last degree of a sign touches the first of the next.
  return Math.min(apart, 30 - apart) <= (limitSameDegreeOrbTypeArr[limitSameDegreeOrbType]?.degree ?? 0) + 1e-9
}

/** On a circle of 360 degrees, or (1) of one for each day of the year. */
export const onCircle = (degree: number, degreeType: number) => (degreeType === 1 ? (degree * 365.25) / 360 : degree)

export const formatZhengyuDegree = (degree: number, degreeType: number) => `${onCircle(degree, degreeType).toFixed(2)}°`
