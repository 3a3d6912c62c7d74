import { birthChoices, type BirthChoice } from '@/core/births/chooseBirths'
import { s2t } from '@/core/words/s2t'
import { toast } from '@/platform/feedback'
import { goBackAndCall, pageStack, replacePage } from '@/platform/pages'
import { useBirthInfos, type BirthInfo } from '@/store/birthInfos'

/** What the page that opened the list may offer, to be told of the choice. */
const callbacks = {
  [birthChoices.chartBirth]: 'afterFinishSelect',
  [birthChoices.pair]: 'afterFinishSelectCo',
  [birthChoices.caller]: 'afterFinishSelect',
  [birthChoices.luckyCity]: 'afterFinishSelectLuckCity'
} as const

/** Keeps the choice and leaves the list: to `toPage` in its place, or back to whoever opened it. */
export async function finishSelect(choice: BirthChoice, chosen: readonly BirthInfo[], toPage = '') {
  const births = useBirthInfos()
  const records = chosen.map((record) => ({ ...record }))
  const [first] = records
  if (choice === birthChoices.none || isIncomplete(choice, records.length)) return
  if (choice === birthChoices.chartBirth && first) births.setChartBirth(first, true)
  if (choice === birthChoices.pair) births.setDoubleBirths(records)
  if (choice === birthChoices.luckyCity) births.setLuckCityChartBirths(records)
  if (toPage) await replacePage(toPage)
  else if (pageStack.value.length > 1) {
    await goBackAndCall(callbacks[choice], {
      data: choice === birthChoices.chartBirth || choice === birthChoices.caller ? first : records
    })
  }
}

/** Tells the user what is missing. */
function isIncomplete(choice: BirthChoice, count: number) {
  const told = problem(choice, count)
  if (told) toast(s2t(told))
  return Boolean(told)
}

function problem(choice: BirthChoice, count: number) {
  if (choice === birthChoices.pair) return count === 2 ? '' : '请选择两个生日'
  if (choice === birthChoices.luckyCity) return count <= 10 ? '' : '请选择不超过10个生日'
  return count ? '' : '请选择一个生日'
}
