/** What a chart is overlaid with: -1 the years before the first decade, 0 nothing, then decade, year, month, day, hour. */
export type FlowLevel = -1 | 0 | 1 | 2 | 3 | 4 | 5
export type FlowRow = 1 | 2 | 3 | 4 | 5

/** A period that was tapped. Entries of a row are told apart by their `number`. */
export interface FlowEntry {
  number: number
}

/** Choices below the level stay, and count again when the level comes back to them. */
export interface Flow<Entry extends FlowEntry = FlowEntry> {
  level: FlowLevel
  chosen: { [Row in FlowRow]?: Entry }
}

/** What is told to whom taps a row before something stands chosen in the one above it. */
const neededFirst: Record<FlowRow, string> = {
  1: '',
  2: '请先选择大限',
  3: '请先选择流年',
  4: '请先选择流月',
  5: '请先选择流日'
}

/**
 * A tap on a period. It is chosen when its row is the next one to choose in, or another stands chosen there; the same
 * once more goes back to the row above. The years before the first decade have all rows open: what is tapped there lies
 * in the `first` period of each row that was passed over.
 */
export function tapped<Entry extends FlowEntry>(
  { level, chosen: before }: Flow<Entry>,
  row: FlowRow,
  entry: Entry,
  first: Flow<Entry>['chosen'] = {}
): Flow<Entry> | string {
  const isChild = level === -1
  if (!isChild && level < row - 1) return neededFirst[row]
  const chosen = { ...before }
  if (isChild) for (const above of [2, 3, 4] as const) if (above < row) chosen[above] ??= first[above]
  const isNext = level === row - 1 || (isChild && row <= 2)
  if (isNext || chosen[row]?.number !== entry.number) {
    return { level: row, chosen: { ...chosen, [row]: entry } }
  }
  if (row === 2 && !chosen[1]) return { level: -1, chosen }
  return { level: (row - 1) as FlowLevel, chosen }
}

/** A tap on what stands before the first decade. Where it `toggles`, the next one leads back to the birth chart. */
export function tappedChildhood<Entry extends FlowEntry>(
  { level, chosen }: Flow<Entry>,
  toggles: boolean
): Flow<Entry> {
  const isChosen = level === -1 || (level > 1 && !chosen[1])
  return isChosen && toggles ? { level: 0, chosen } : { level: -1, chosen: { ...chosen, 1: undefined, 2: undefined } }
}

/** Whether a period is marked in its row. */
export const isChosen = ({ level, chosen }: Flow, row: FlowRow, number: number) =>
  level >= row && chosen[row]?.number === number

// What the table of periods shows.

export interface FlowTableRow<Entry> {
  row: FlowRow
  title: string
  cells: readonly FlowCell<Entry>[]
}

export interface FlowCell<Entry> {
  entry: Entry
  /** One line, or two of which the second is quieter. Without a word in them nothing can be chosen here. */
  lines: readonly [string, string?]
  isUnderlined?: boolean
  /** It runs now. Rows in which nothing was chosen open there. */
  isPresent?: boolean
}
