/** How a view lies in its frame: enlarged, and moved by so many px. */
export interface Zoom {
  scale: number
  x: number
  y: number
}

export interface Size {
  width: number
  height: number
}

/** The middle of the fingers in the frame, and how far they are apart. */
export interface Grip {
  x: number
  y: number
  /** 0 with one finger. */
  spread: number
}

const mostScale = 3

/** The point under the fingers stays there. The view never leaves its frame, and is not smaller than that. */
export function zoomed({ scale, x, y }: Zoom, from: Grip, to: Grip, { width, height }: Size): Zoom {
  const factor = from.spread && to.spread ? to.spread / from.spread : 1
  const next = Math.min(mostScale, Math.max(1, scale * factor))
  const inside = (moved: number, length: number) => Math.min(0, Math.max(length * (1 - next), moved))
  return {
    scale: next,
    x: inside(to.x - ((from.x - x) / scale) * next, width),
    y: inside(to.y - ((from.y - y) / scale) * next, height)
  }
}
