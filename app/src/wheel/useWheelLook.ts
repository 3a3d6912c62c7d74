import { computed, toRaw } from 'vue'
import { useChart } from '@/store/chart'
import { useSettings } from '@/store/settings'
import type { OwnLook, WheelLook } from './layout/look'

export function useWheelLook(own: OwnLook) {
  const chart = useChart()
  const settings = useSettings()
  return computed((): WheelLook => {
    const isProfessional = chart.cChartProfessional === 1
    return {
      // Read many hundred times, and never changed in place.
      colours: toRaw(chart.cChartStyleObj),
      isProfessional,
      inWords: chart.cChartType === 1,
      hasSignAreas: !isProfessional || chart.cChartClassicSign,
      hasSignLines: !isProfessional || chart.cChartShowSignLine,
      pointColourType: chart.cChartPlanetColorType,
      termType: settings.settingsTerm.termType,
      hasDashedAspects: settings.settingsInterface.aspectLineSolid,
      hasAspectGlyphs: own.hasAspectGlyphs && isProfessional && settings.settingsInterface.aspectLineIcon,
      lords: own.lords,
      markedHosts: isProfessional || !own.markedHosts?.length ? undefined : own.markedHosts,
      arabicFullWord: own.arabicFullWord
    }
  })
}
