import { mod } from '../cycle'

export interface LimitSource {
  /** Branches of the palaces of life and body. */
  life: number
  body: number
  /** Men of yang years and women of yin years. */
  isForward: boolean
}

/** The palace of a limit of ten years, from 1: on from that of life, or back from that of the body. */
export const limitPalace = ({ life, body, isForward }: LimitSource, limit: number) =>
  mod(isForward ? life + limit - 1 : body - limit + 1, 12)

/** The palace of a single year by its nominal age. It goes the other way. */
export const yearPalace = ({ life, body, isForward }: LimitSource, age: number) =>
  mod(isForward ? body - age + 1 : life + age - 1, 12)

/**
 * The first year of childhood that stands in each palace by its place after that of life, against the branches. Six have
 * palaces of their own; then the years go on through the branches until they are back.
 */
export const childAges = [1, 2, 13, 12, 11, 10, 4, 3, 7, 6, 5, 0]
