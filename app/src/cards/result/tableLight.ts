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
  const rowHeight = rowHeightOf(places)
  const width = Math.min(
    ...places
      .slice(1)
      .map((place, n) => gap(place.left, places[n]?.left))
      .filter((step) => step > 1)
  )
  const over = places.map((place) => {
    const [x, y] = [gap(place.left, middle.left) / width, gap(place.top, middle.top) / rowHeight]
    const isAligned = x < 0.2 || y < 0.2
    return Math.max(0.42, Math.min(1, 1.12 - Math.hypot(x, y) * (isAligned ? 0.09 : 0.14)))
  })
  return { own, over }
}

const gap = (one = '0', other = '0') => Math.abs(parseFloat(one) - parseFloat(other))
const rowHeightOf = (places: readonly CardPlace[]) => {
  const tops = [...new Set(places.map(({ top }) => parseFloat(top)))].sort((a, b) => a - b)
  return (tops[1] ?? 100) - (tops[0] ?? 0)
}
