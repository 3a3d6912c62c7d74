import { expect } from 'vitest'
import type { ChartSettingEntry, ChartSettingPreset } from '@/store/chartSettings'
import type { Phone } from './phone'
import type { Random } from './randomNumbers'

const fields = ['houseTypeIndex', 'zodiacTypeIndex', 'orbsType'] as const
type Field = (typeof fields)[number]

/**
 * What has to become of the presets of a kind of chart. Phones do not follow each other in them, but the account holds of
 * each field what one of them has chosen last.
 */
export class Presets {
  readonly #chosen = new Map<Field, Map<Phone, number>>()
  /** What the account had, it may have lost with the days since its backup. */
  readonly #certain = new Set<Field>()

  constructor(private readonly random: Random) {}

  async change(phone: Phone) {
    const field = fields[this.random(fields.length)] as Field
    const value = await phone.use(({ chartSetting, useChartSettings, autoUploadChartSettings }) => {
      const preset = chartSetting('natal') as ChartSettingPreset
      const data = { ...preset, [field]: (preset[field] + 1 + this.random(2)) % 3 }
      useChartSettings().setChartSettingCurrent({ name: 'natal', data }, true)
      autoUploadChartSettings()
      return data[field]
    })
    this.#chosen.set(field, (this.#chosen.get(field) ?? new Map<Phone, number>()).set(phone, value))
    this.#certain.add(field)
  }

  forgetCertain() {
    this.#certain.clear()
  }

  compare(held: ChartSettingEntry | undefined) {
    for (const field of this.#certain) {
      expect([...(this.#chosen.get(field)?.values() ?? [])], `${field} of the presets`).toContain(
        held?.list[0]?.[field]
      )
    }
  }
}
