import { computed, toRaw } from 'vue'
import { useChart } from '@/store/chart'
import { useSettings } from '@/store/settings'
import type { Emphasis, WheelLook } from './layout/look'

export function useWheelLook(emphasis: Emphasis) {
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
      hasAspectGlyphs: isProfessional && settings.settingsInterface.aspectLineIcon,
      lords: emphasis.lords,
      markedHosts: isProfessional || !emphasis.markedHosts?.length ? undefined : emphasis.markedHosts,
      arabicFullWord: emphasis.arabicFullWord
    }
  })
}
