import { toast } from '@/platform/feedback'
import { useBirthInfos, type BirthInfo } from '@/store/birthInfos'
import { makeBirthRecord, withinForm } from '@/store/birthRecord'
import { isMoment } from '../calendar/moments'
import { s2t } from '../words/s2t'

/** Shows the birth that a link has brought from somebody else, if there is one. It takes the place of none that is here. */
export function showReceivedBirth(handed: unknown) {
  if (!handed) return
  const { date, time, ...fields } = handed as Partial<BirthInfo>
  if (!isMoment(`${date} ${time}`)) return void toast(s2t('链接里的生日有误，没有打开'))
  const record = makeBirthRecord({ ...fields, date, time, id: Date.now(), setType: 1, remark: '' })
  useBirthInfos().setChartBirth(withinForm(record))
}
