const letters = [...'ABCDEFGHJKLMNOPQRSTWXYZ']

/** Surnames that are read otherwise than the same character in other words. */
const surnames: ReadonlyMap<string, string> = new Map([
  ['曾', 'Z'],
  ['单', 'S'],
  ['翟', 'Z'],
  ['查', 'Z'],
  ['仇', 'Q'],
  ['解', 'X'],
  ['区', 'O'],
  ['尉', 'Y']
])

const byPinyin = new Intl.Collator('zh-Hans-u-co-pinyin')
/** The order by pinyin knows this sign and a letter as the place where the characters of that letter begin. */
const beginning = '\uFDD0'

/** The letter under which a list keeps a name: its first one, in pinyin for Chinese names, '#' for all others. */
export function nameInitial(name: string) {
  const first = name.toUpperCase().charAt(0)
  if (/[A-Z]/.test(first)) return first
  if (!/[\u4E00-\u9FA5]/.test(first)) return '#'
  return surnames.get(first) ?? letters.findLast((letter) => byPinyin.compare(beginning + letter, first) <= 0) ?? '#'
}
