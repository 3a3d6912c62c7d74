import { expect } from 'vitest'
import type { ChartSettingPreset } from '@/store/chartSettings'
import type { Phone } from './phone'
import type { Random } from './randomNumbers'

const options = ['termType', 'faceType'] as const
const presetFields = ['houseTypeIndex', 'zodiacTypeIndex', 'orbsType'] as const
const fields = [...options, ...presetFields]
type Field = (typeof fields)[number]
export type HeldSettings = Partial<Record<Field, number>>

/**
 * What has to become of some options and of the presets of a kind of chart. Phones do not follow each other in them, but the
 * account holds of each what one of them has chosen last, also after a backup was put back.
 */
export class ChosenSettings {
  readonly #chosen = new Map<Field, Map<Phone, number>>()

  constructor(private readonly random: Random) {}

  async change(phone: Phone) {
    const field = fields[this.random(fields.length)] as Field
    const step = 1 + this.random(2)
    const value = await phone.use((app) => {
      const option = options.find((name) => name === field)
      if (option) {
        const next = (app.useSettings().settingsTerm[option] + step) % 3
        app.manualChangeSettings({ method: 'settingsTerm', obj: { [option]: next } })
        return next
      }
      const preset = app.chartSetting('natal') as ChartSettingPreset
      const next = (preset[field as (typeof presetFields)[number]] + step) % 3
      app.useChartSettings().setChartSettingCurrent({ name: 'natal', data: { ...preset, [field]: next } }, true)
      app.autoUploadChartSettings()
      return next
    })
    this.#chosen.set(field, (this.#chosen.get(field) ?? new Map<Phone, number>()).set(phone, value))
  }

  compare(held: HeldSettings) {
    for (const [field, chosen] of this.#chosen)
      expect([...chosen.values()], `${field} in the account`).toContain(held[field])
  }
}
