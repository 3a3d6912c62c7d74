import * as v from 'valibot'
import type { UserSettings, UserSettingsApi } from '@korvani/contract'
import type { Answers } from '../core/answers'

export const userSettingsAnswers: Answers<UserSettingsApi> = {
  '/UserSettings/Upload': ({ db, user, read }) => {
    const { id } = user()
    db.run(
      `INSERT INTO user_settings (user_id, settings) VALUES (?, ?)
       ON CONFLICT (user_id) DO UPDATE SET settings = excluded.settings`,
      id,
      JSON.stringify(read(sentSettings))
    )
    return null
  },

  '/UserSettings/Download': ({ db, user }) => {
    const row = db.get<{ settings: string }>('SELECT settings FROM user_settings WHERE user_id = ?', user().id)
    return row ? (JSON.parse(row.settings) as UserSettings) : null
  }
}

/** Thousands of arabic points that make aspects fit in. */
const longest = 100_000
const group = v.record(v.string(), v.unknown())

const sentSettings = v.pipe(
  v.object({
    version: v.literal(1),
    firdaria: group,
    annualProfections: group,
    continuousProfections: group,
    basicCalcs: group,
    classicalCalcs: group,
    decennial: group,
    light: group,
    midPoint: group,
    returnChart: group,
    term: group,
    zodiacalReleasing: group,
    interfaceSetting: group,
    arabicPoint: group
  }),
  v.check((settings) => JSON.stringify(settings).length <= longest, '设置内容太多，无法保存')
)
