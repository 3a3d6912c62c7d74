/** What boards say about a chart: words between points and signs, which are drawn. A note is said more quietly. */
export type Sentence = (string | { point: string } | { sign: number } | { note: string })[]

/** Points in a row, with a word between them. */
export const drawn = (points: readonly string[], between = '') =>
  points.flatMap((point, index) => (index && between ? [between, { point }] : [{ point }]))
