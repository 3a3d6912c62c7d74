import { computed, reactive, ref, watch } from 'vue'
import type { VedicBody, VedicPointKey } from '@korvani/contract'
import { useBirthAdjust } from '@/chart-page/bars/useBirthAdjust'
import { usePlaceChoice } from '@/chart-page/bars/usePlaceChoice'
import { useTransit } from '@/chart-page/bars/useTransit'
import { useChartReply } from '@/chart-page/useChartReply'
import { birthBody } from '@/core/births/birthBody'
import { fieldsOf } from '@/core/requests/fieldsOf'
import { useBirthInfos } from '@/store/birthInfos'
import { useSettings } from '@/store/settings'
import type { ChartKey } from './charts'
import { useVedic } from './store'

export type VedicHost = ReturnType<typeof useVedicHost>

/** What all charts of the page are made of: somebody's birth, or the sky of a moment over a place. */
export function useVedicHost() {
  const births = useBirthInfos()
  const settings = useSettings()
  const vedic = useVedic()

  const transit = useTransit(() => births.chartBirth)
  /** The zone follows the place, unless the user has set it. */
  const place = usePlaceChoice(
    () => births.chartBirth,
    (of) => {
      if (transit.zoneOf !== 'user') transit.zoneOf = of
    }
  )
  const adjust = useBirthAdjust(() => births.chartBirth)
  const isAdjustable = computed(() => settings.settingsInterface.birthAdjustable)
  watch(isAdjustable, adjust.reset)

  const isOfSky = ref(false)
  // Whoever keeps the sky as a record wants to see that.
  watch(
    () => births.chartBirth.id,
    () => (isOfSky.value = false)
  )

  const ofBirth = computed(() => birthBody(isAdjustable.value ? adjust.adjusted : births.chartBirth))
  const ofSky = computed(() => ({
    ...fieldsOf(place, 'lat', 'lng'),
    ...transit.moment,
    summer: 0,
    birth_zone: transit.zone,
    sex: births.chartBirth.sex
  }))
  const calculation = computed(() =>
    fieldsOf(vedic.vedicSettings, 'ayanamsa', 'ayanT0', 'planetPosition', 'flag', 'nodeTrue', 'divisionOptions')
  )

  return reactive({
    transit,
    place,
    adjust,
    isAdjustable,
    isOfSky,
    /** The birth, or the sky in its place. */
    body: computed((): VedicBody => ({ ...(isOfSky.value ? ofSky.value : ofBirth.value), ...calculation.value })),
    skyBody: computed((): VedicBody => ({ ...ofSky.value, ...calculation.value }))
  })
}

export interface ChartChoice {
  key: ChartKey
  /** From where it is seen, for `planet`. */
  viewpoint: VedicPointKey
  /** The house that becomes the first, 1 to 12. */
  rising: number
}

const paths = { planet: '/Vedic/PlanetChartData', bhava: '/Vedic/BhavaChartData' } as const

/** One of the charts, for a place where several take turns. Those that were seen are at hand. */
export const useVedicChart = (host: VedicHost, choice: () => ChartChoice) =>
  useChartReply(
    () => {
      const { key } = choice()
      return key === 'planet' || key === 'bhava' ? paths[key] : '/Vedic/ChartData'
    },
    () => {
      const { key, viewpoint, rising } = choice()
      if (key === 'planet') return { ...host.body, planet_name: viewpoint }
      if (key === 'bhava') return host.body
      if (key === 'transit') return { ...host.skyBody, division: 1, house_change: rising }
      return { ...host.body, division: key, house_change: rising }
    },
    {
      kind: () => [host.isOfSky, choice().key, choice().viewpoint].join(),
      showsProblem: true,
      keeps: 40
    }
  )
