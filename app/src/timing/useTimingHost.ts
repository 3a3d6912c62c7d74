import { computed, reactive, watch } from 'vue'
import { useBirthAdjust } from '@/chart-page/bars/useBirthAdjust'
import { useTransit } from '@/chart-page/bars/useTransit'
import { useBirthInfos } from '@/store/birthInfos'
import { useSettings } from '@/store/settings'

export type TimingHost = ReturnType<typeof useTimingHost>

/** What the techniques of timing share: whose life they tell, up to which moment, and a birth time that is being found. */
export function useTimingHost() {
  const births = useBirthInfos()
  const settings = useSettings()
  const transit = useTransit(() => births.chartBirth)
  const adjust = useBirthAdjust(() => births.chartBirth)
  const isAdjusting = computed(() => settings.settingsInterface.birthAdjustable)
  watch(isAdjusting, adjust.reset)

  return reactive({
    birth: computed(() => births.chartBirth),
    /** For the techniques that help to find a birth time: the time tried takes the place of the one known. */
    tried: computed(() => (isAdjusting.value ? adjust.adjusted : births.chartBirth)),
    isAdjusting,
    transit,
    /** yyyy-MM-dd HH:mm */
    moment: computed(() => `${transit.moment.date} ${transit.moment.time}`),
    adjust
  })
}
