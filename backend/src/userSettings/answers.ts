import * as v from 'valibot'
import type { UserSettings, UserSettingsApi } from '@korvani/contract'
import { upToMegabytes, type Answers } from '../core/answers'
import { text } from '../core/checks'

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
  },

  '/UserChartSettings/Upload': upToMegabytes(1, ({ db, user, read }) => {
    const { id } = user()
    const { list } = read(sentPresets)
    db.transaction(() => {
      for (const [kind, presets] of Object.entries(list)) {
        db.run(
          'INSERT OR REPLACE INTO user_chart_settings (user_id, kind, presets) VALUES (?, ?, ?)',
          id,
          kind,
          JSON.stringify(presets)
        )
      }
    })
    return null
  }),

  '/UserChartSettings/Download': ({ db, user }) => {
    const rows = db.all<{ kind: string; presets: string }>(
      'SELECT kind, presets FROM user_chart_settings WHERE user_id = ?',
      user().id
    )
    return {
      list: Object.fromEntries(rows.map(({ kind, presets }) => [kind, JSON.parse(presets) as object]))
    }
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

/** One preset takes some 3000 characters, and there are three for each of 45 kinds. */
const sentPresets = v.object({
  version: v.literal(1),
  list: v.pipe(
    v.record(
      text(40),
      v.pipe(
        group,
        v.check((presets) => JSON.stringify(presets).length <= longest / 4)
      )
    ),
    v.check((list) => Object.keys(list).length <= 100, '设置内容太多，无法保存')
  )
})
