import { s2t } from '@/core/words/s2t'
import { toast } from '@/platform/feedback'
import { goBackAndCall, pageStack, replacePage } from '@/platform/pages'
import { useBirthInfos, type BirthInfo } from '@/store/birthInfos'
import type { BirthListType } from './useBirthChoice'

/** What the page that opened the list may offer, to be told of the choice. */
const callbacks = {
  1: 'afterFinishSelect',
  2: 'afterFinishSelectCo',
  3: 'afterFinishSelect',
  4: 'afterFinishSelectLuckCity'
} as const

/** Keeps the choice and leaves the list: to `toPage` in its place, or back to whoever opened it. */
export async function finishSelect(type: BirthListType, chosen: readonly BirthInfo[], toPage = '') {
  const births = useBirthInfos()
  const records = chosen.map((record) => ({ ...record }))
  const [first] = records
  if (type === 0 || isIncomplete(type, records.length)) return
  if (type === 1 && first) births.setChartBirth(first, true)
  if (type === 2) births.setDoubleBirths(records)
  if (type === 4) births.setLuckCityChartBirths(records)
  if (toPage) await replacePage(toPage)
  else if (pageStack.value.length > 1) {
    await goBackAndCall(callbacks[type], { data: type === 1 || type === 3 ? first : records })
  }
}

/** Tells the user what is missing. */
function isIncomplete(type: BirthListType, count: number) {
  const told = problem(type, count)
  if (told) toast(s2t(told))
  return Boolean(told)
}

function problem(type: BirthListType, count: number) {
  if (type === 2) return count === 2 ? '' : '请选择两个生日'
  if (type === 4) return count <= 10 ? '' : '请选择不超过10个生日'
  return count ? '' : '请选择一个生日'
}
