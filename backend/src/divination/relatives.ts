import { hiddenStems, tenGod } from '../chinese/cycle'

/** What a branch is to a stem, by their elements (六亲). */
export const relativeOf = (stem: number, branch: number) =>
  ['兄弟', '子孙', '妻财', '官鬼', '父母'][Math.floor(tenGod(stem, hiddenStems(branch)[0] ?? 0) / 2)] ?? ''
