const letters = [...'ABCDEFGHJKLMNOPQRSTWXYZ']

/** Surnames that are read otherwise than the same character in other words. */
const surnames = [
  ['曾', 'Z'],
  ['单', 'S'],
  ['翟', 'Z'],
  ['查', 'Z'],
  ['仇', 'Q'],
  ['解', 'X'],
  ['区', 'O'],
  ['尉', 'Y']
] as const

const byPinyin = new Intl.Collator('zh-Hans-u-co-pinyin')
/** The order by pinyin knows this sign and a letter as the place where the characters of that letter begin. */
const beginning = '\uFDD0'

/** Lists ask for thousands of names, which begin with a few hundred characters. */
const known = new Map<string, string>(surnames)

/** The letter under which a list keeps a name: its first one, in pinyin for Chinese names, '#' for all others. */
export function nameInitial(name: string) {
  const first = name.charAt(0)
  const initial = known.get(first) ?? initialOf(first.toUpperCase())
  known.set(first, initial)
  return initial
}

function initialOf(first: string) {
  if (/[A-Z]/.test(first)) return first
  if (!/[\u4E00-\u9FA5]/.test(first)) return '#'
  return letters.findLast((letter) => byPinyin.compare(beginning + letter, first) <= 0) ?? '#'
}
