/** In px. A phone's panel is as wide as its screen, and so is what stands in it. */
export interface PanelSizes {
  /** The aspect grid stands beside the wheel; where it does not, it takes the wheel's place when it is asked for. */
  sideBySide: boolean
  panel?: number
  wheel?: number
  grid?: number
}

const full = 550
/** Beside a wide panel there is always room for a board. */
const board = 500

export function panelSizes(screen: number, oneAtATime = false): PanelSizes {
  if (screen <= 600) return { sideBySide: false }
  if (screen <= 1080) return { sideBySide: false, panel: full, wheel: full, grid: full }
  const room = screen - board
  const panel = room < 962 ? 580 : Math.min(room, 1100)
  const grid = room < 962 || room >= 1100 ? full : full * 0.75
  return { sideBySide: room >= 962 && !oneAtATime, panel, wheel: full, grid }
}
