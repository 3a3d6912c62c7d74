/** The ten stems and the twelve branches, by their numbers. */
export const ganNames = [...'甲乙丙丁戊己庚辛壬癸']
export const zhiNames = [...'子丑寅卯辰巳午未申酉戌亥']
