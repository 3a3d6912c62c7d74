import type { CardPlace, DrawnCard } from '@korvani/contract'

const [man, woman] = [27, 28]

/**
 * On a table of all cards one stands for whoever asks: a man, a woman, or the one of both that lies first. Its light falls
 * off with the distance, and reaches further along its row and column, in which it is read.
 */
export function lightOver(places: readonly CardPlace[], cards: readonly DrawnCard[], gender: number) {
  const own = cards.findIndex(({ index }) =>
    gender ? index === (gender === 1 ? man : woman) : index === man || index === woman
  )
  const middle = places[own]
  if (!middle) return undefined
  const [column, row] = [stepOf(places.map(({ left }) => left)), stepOf(places.map(({ top }) => top))]
  const over = places.map((place) => {
    const [x, y] = [gap(place.left, middle.left) / column, gap(place.top, middle.top) / row]
    const isAligned = x < 0.2 || y < 0.2
    return Math.max(0.42, Math.min(1, 1.12 - Math.hypot(x, y) * (isAligned ? 0.09 : 0.14)))
  })
  return { own, over }
}

const gap = (one: string, other: string) => Math.abs(parseFloat(one) - parseFloat(other))

/** From one row or column to the next. */
function stepOf(lengths: string[]) {
  const [first = 0, second = 100] = [...new Set(lengths.map(parseFloat))].sort((a, b) => a - b)
  return second - first
}
