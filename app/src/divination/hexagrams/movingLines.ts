import type { HexagramText } from '@korvani/contract'

/**
 * What is read of a hexagram that changes: one or two moving lines speak for themselves and tell where it goes; of more
 * nobody could follow the voices, so what it turns into speaks for all of them.
 */
export function spokenLines(cast: HexagramText, becomes: HexagramText, isMoving: (line: number) => boolean) {
  const moving = cast.yao_detail.filter((_, line) => isMoving(line))
  return { moving: moving.length > 2 ? [] : moving, becomes: moving.length ? becomes : undefined }
}
