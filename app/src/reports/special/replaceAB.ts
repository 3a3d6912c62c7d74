/** Puts names in the place of "$A" and "$B". `swapped` tells the same from the other side. */
export function replaceAB(text: string, names: readonly string[], swapped = false) {
  const labels = ['A', 'B'].map((letter, index) => (names[index] ? `${letter}(${names[index]})` : letter))
  const [first = '', second = ''] = swapped ? labels.reverse() : labels
  return text.replace(/\$[AB]/g, (mark) => (mark === '$A' ? first : second))
}
