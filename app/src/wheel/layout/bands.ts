import type { SingleChart } from '@korvani/contract'
import type { Band } from './layer'
import type { WheelLook } from './look'

/** What any wheel is drawn on. */
export type Circle = Pick<SingleChart, 'houses' | 'constellations'>

export interface FrameRadii {
  rOutCircle: number
  /** Terms and fixed stars stand where these leave room for them. */
  rTermCircle?: number
  rFixedStarCircle?: number
  rInnerCircle: number
  /** Between two rings of points, on professional wheels. */
  rInnerCircleP2?: number
  rCoreHouseCircle: number
  rCoreAspectPoint: number
}

export function bandsOf(radii: FrameRadii): Record<'signs' | 'terms' | 'stars', Band> {
  const { rOutCircle, rTermCircle, rFixedStarCircle, rInnerCircle } = radii
  const stars = rFixedStarCircle ?? rInnerCircle
  const terms = rTermCircle ?? stars
  return { signs: [terms, rOutCircle], terms: [stars, terms], stars: [rInnerCircle, stars] }
}
export const hasRoom = ([inner, outer]: Band) => outer > inner

export const houseNumBand = (
  { rInnerCircle, rCoreAspectPoint, rCoreHouseCircle }: FrameRadii,
  look: WheelLook
): Band => (look.isProfessional ? [rCoreAspectPoint, rCoreHouseCircle] : [rInnerCircle - 32, rInnerCircle])
