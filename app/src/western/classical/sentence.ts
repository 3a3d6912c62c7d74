/** What boards say about a chart: words between points and signs, which are drawn. A note is said more quietly. */
export type Sentence = (string | { point: string } | { sign: number } | { note: string })[]

export const points = (names: readonly string[], between = '') =>
  names.flatMap((point, index) => (index && between ? [between, { point }] : [{ point }]))
