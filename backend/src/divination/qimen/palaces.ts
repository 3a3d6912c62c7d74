import type { QimenPalaces } from '@korvani/contract'
import { mod } from '../../chinese/cycle'

// The nine palaces of the magic square, 1-9. Stems count 0-9 from 甲.

/** The outer eight clockwise; 5 stands in their middle. */
export const ring = [1, 8, 3, 4, 9, 2, 7, 6]

/** So many palaces on by number, after 9 comes 1. */
export const stepped = (palace: number, steps: number) => mod(palace - 1 + steps, 9) + 1

/** So many palaces on around the ring. */
export const turned = (palace: number, steps: number) => ring[mod(ring.indexOf(palace) + steps, 8)] ?? 0

/** 戊己庚辛壬癸丁丙乙, in which stems are laid out. 甲 hides: each decade's under one of the first six. */
export const stemOrder = [4, 5, 6, 7, 8, 9, 3, 2, 1]

export const palaces = [1, 2, 3, 4, 5, 6, 7, 8, 9]
export const inPalaces = <Content>(content: (palace: number) => Content): QimenPalaces<Content> =>
  Object.fromEntries(palaces.map((palace) => [palace, content(palace)]))

/** The stems in their order from a palace on, `way` 1 forward or -1 backward, the first being `stem`. */
export function laidOut(stem: number, from: number, way: number): QimenPalaces<number> {
  const start = stemOrder.indexOf(stem)
  return Object.fromEntries(stemOrder.map((_, step) => [stepped(from, way * step), stemOrder[(start + step) % 9] ?? 0]))
}

export const palaceWith = (stems: QimenPalaces<number>, stem: number) =>
  palaces.find((palace) => stems[palace] === stem) ?? 5

/** The palace of each branch: 子1 丑寅8 卯3 辰巳4 午9 未申2 酉7 戌亥6. */
export const branchPalaces = [1, 8, 8, 3, 4, 4, 9, 2, 2, 7, 6, 6]
