import { computed } from 'vue'
import { popModalConfirm } from '@/core/sheets'
import { s2t } from '@/core/words/s2t'
import { addDateAndFormat } from '@/platform/dates'
import { toast } from '@/platform/feedback'
import type { TimingHost } from '../useTimingHost'

/**
 * Where the moment that is looked at stands in a list of the events of a life, and the way from an event to its moment. The
 * list runs by the clock of the birth, the moment by that of its own zone.
 */
export function useCourse(host: TimingHost) {
  /** Minutes that the birth's clock is ahead of the moment's. */
  const ahead = () => 60 * (host.transit.zone - (host.birth.birthZone - host.birth.summer))

  const reached = computed(() => {
    const { date, time } = host.transit.moment
    return addDateAndFormat({ date: `${date} ${time}`, addMinute: ahead() })
  })

  /** After the last year that a list tells, none of its events is the latest. */
  function reachedBy([, last]: readonly number[]) {
    const { date, time } = host.birth
    const isBeyond = last && reached.value > addDateAndFormat({ date: `${date} ${time}`, addYear: last })
    return isBeyond ? '' : reached.value
  }

  function offerMoment(dateTime: string) {
    const moment = addDateAndFormat({ date: dateTime, addMinute: -ahead() })
    // The last circles of a walk lie beyond what can be looked at.
    if (moment >= '3000') return toast(s2t('星历只到2999年'))
    popModalConfirm({
      title: '提示',
      content: `是否推运到${moment}？`,
      success() {
        // Moments have no seconds: a minute on, the event has come for the wheel too.
        const [date = '', time = ''] = addDateAndFormat({ date: moment, addMinute: 1 }).split(' ')
        host.transit.moment = { date, time: time.slice(0, 5) }
      }
    })
  }

  return { reachedBy, offerMoment }
}
