import type { ChartAspect, ChartPoint } from '@korvani/contract'
import type { ChartSettingPreset } from '@/store/chartSettings'
import { planetIconMap, planetNames } from '@/zodiac/points'
import { constellationList } from '@/zodiac/signs'

/** What a wheel makes of the arabic points. */
export interface ArabicView {
  /** Shows no other points than those selected: built-in ones by key, the user's own by name. */
  arabicAll?: boolean
  arabicSelected?: readonly string[]
  arabicCustomSelected?: readonly string[]
  /** The only one that stands beside the planets, apart from the point of fortune. */
  arabicSingle?: string
  /** Leaves only the aspects that it makes, or the ruler of its sign. */
  arabicSingleAspect?: boolean
  arabicSingleHostAspect?: boolean
}

/** What of a chart is shown. */
export interface WheelChoice {
  setting: ChartSettingPreset
  arabic: ArabicView
  /** Arabic points that count like any other point, unless the preset leaves them out together. */
  arabicPointsShow: readonly string[]
}

/** Points with a glyph are the preset's to show, all others are arabic ones. */
export function isPlanetShown(name: string, { setting, arabic, arabicPointsShow }: WheelChoice) {
  if (planetIconMap.has(name)) return setting.planets[name]?.hidden === 0
  return name === arabic.arabicSingle || (setting.hasArabic && arabicPointsShow.includes(name))
}

export const isArabic = ({ planet_type }: Pick<ChartPoint, 'planet_type'>) => planet_type === 7

export function shownPoints(points: readonly ChartPoint[], choice: WheelChoice) {
  const { arabicAll, arabicSelected = [], arabicCustomSelected = [], arabicSingle } = choice.arabic
  const isSelected = ({ name, custom }: ChartPoint) =>
    arabicSelected.includes(name) ||
    (custom === 1 && arabicCustomSelected.includes(planetNames.get(name)?.name ?? name))

  if (arabicAll) return points.filter((point) => isArabic(point) && isSelected(point))
  if (!arabicSingle) return points.filter(({ name }) => isPlanetShown(name, choice))
  return points.filter((point) =>
    isArabic(point) ? [arabicSingle, 'Fortune'].includes(point.name) : isPlanetShown(point.name, choice)
  )
}

/** Whether both ends stand on the wheel is for its rings to say. */
export function shownAspects(aspects: readonly ChartAspect[], points: readonly ChartPoint[], choice: WheelChoice) {
  const ends = singledOut(points, choice.arabic)
  return aspects.filter(
    ({ planet1, planet2, type }) =>
      choice.setting.aspects[type]?.hidden === 0 &&
      isPlanetShown(planet1, choice) &&
      isPlanetShown(planet2, choice) &&
      (ends.length === 0 || ends.includes(planet1) || ends.includes(planet2))
  )
}

function singledOut(points: readonly ChartPoint[], view: ArabicView) {
  const point = points.find(({ name }) => name === view.arabicSingle)
  if (!point) return []
  const ruler = constellationList[point.constellation]?.classicHost ?? ''
  return [...(view.arabicSingleAspect ? [point.name] : []), ...(view.arabicSingleHostAspect ? [ruler] : [])]
}
