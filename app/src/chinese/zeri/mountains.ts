import { normalizeDegrees } from '@/zodiac/circle'

/** The 24 directions of a compass, from 辛 against the clock, 15° each. 子 lies in the north. */
export const shanxiangArr = [...'辛酉庚申坤未丁午丙巳巽辰乙卯甲寅艮丑癸子壬亥乾戌']

/** What each is made of, by itself and joined with others. */
const standardElements = [...'金金金金土土火火火火木土木木木木土土水水水水金土']
const combinedElements = [...'火金金水水月月日日水水金金火火木木土土土土木木火']
export const elementOf = (mountain: number, isCombined: boolean) =>
  (isCombined ? combinedElements : standardElements)[mountain] ?? ''

/** How far the plates of earth, heaven and man are turned against each other. */
const plates = [0, 7.5, -7.5]

/** Wheels count their angles from the left, which is the bearing of 105°. */
export const angleOfBearing = (bearing: number) => 105 - bearing

/** The middle of a mountain on a wheel. */
export const mountainAngle = (mountain: number, plate: number) => 15 * mountain + 180 - (plates[plate] ?? 0)

/** The mountain at an angle, and how far it lies from where that begins, against the clock. */
export function findMountain(angle: number, plate: number) {
  const way = normalizeDegrees(angle - mountainAngle(0, plate) + 7.5)
  return { mountain: Math.floor(way / 15), degree: way % 15 }
}
