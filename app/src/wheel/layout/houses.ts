import type { ChartHouse } from '@korvani/contract'
import { getSignColor } from '../colours'
import { houseNames } from '../signs'
import { houseNumBand, type Circle, type FrameRadii } from './bands'
import { middleOf, placeAt, sectorPath, type Layer } from './layer'
import type { WheelLook } from './look'

export interface HouseNumItem {
  num: number
  name: string
  /** Of its cusp. */
  constellation: ChartHouse['constellation']
  degree_str: ChartHouse['degree_str']
}

/** Each number stands between the cusp of its house and the next one. */
export function layoutHouseNums({ houses }: Circle, radii: FrameRadii, look: WheelLook): Layer<HouseNumItem> {
  const band = houseNumBand(radii, look)
  const items = Object.entries(houses).map(([key, { lng: from, constellation, degree_str }]) => {
    const num = Number(key)
    const to = houses[num + 1]?.lng ?? 360
    return { from, to, target: { num, name: houseNames[num - 1] ?? '', constellation, degree_str } }
  })
  return {
    marks: items.map(({ from, to, target: { num } }) => ({
      text: String(num),
      size: look.isProfessional ? 16 : 21,
      colour: look.isProfessional ? look.colours.house_number : getSignColor(num),
      ...placeAt((from + to) / 2, middleOf(band))
    })),
    areas: () =>
      items.map(({ from, to, target }) => ({
        d: sectorPath(from, to, band),
        name: `第${target.num}宫`,
        target
      }))
  }
}
