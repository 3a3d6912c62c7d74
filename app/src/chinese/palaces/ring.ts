/** Where the palace of each branch stands in the square of four by four, south above: [row, column] from 1. */
export const ringPlaces: readonly (readonly [row: number, column: number])[] = [
  [4, 3],
  [4, 2],
  [4, 1],
  [3, 1],
  [2, 1],
  [1, 1],
  [1, 2],
  [1, 3],
  [1, 4],
  [2, 4],
  [3, 4],
  [4, 4]
]

export type PalaceTint = 'own' | 'related' | 'harmony'

/** How a palace stands to the one that was tapped: itself, of its trine or opposite, or joined with it by six harmonies. */
export function palaceTint(tapped: number, branch: number, withHarmony = false): PalaceTint | undefined {
  const distance = Math.abs(tapped - branch)
  if (!distance) return 'own'
  if (distance % 4 === 0 || distance === 6) return 'related'
  return withHarmony && (tapped + branch) % 12 === 1 ? 'harmony' : undefined
}
