import * as v from 'valibot'
import type { UserSettings, SettingsApi } from '@korvani/contract'
import { text } from '../core/checks'
import type { Database } from '../core/database'
import { Refusal, upToMegabytes, type Handlers } from '../core/handlers'

export const settingsHandlers: Handlers<SettingsApi> = {
  /** A phone sends what was changed on it, an older one everything. */
  '/UserSettings/Upload': ({ db, user, read }) => {
    const { id } = user()
    const sent = read(sentSettings)
    db.transaction(() => {
      const held: Partial<UserSettings> = settingsOf(db, id) ?? {}
      const groups = Object.entries(sent).map(([name, group]) => [
        name,
        typeof group === 'object' ? { ...(held[name as keyof UserSettings] as object | undefined), ...group } : group
      ])
      const settings = JSON.stringify(Object.fromEntries(groups))
      if (settings.length > longest) throw new Refusal('设置内容太多，无法保存')
      db.run('INSERT OR REPLACE INTO user_settings (user_id, settings) VALUES (?, ?)', id, settings)
    })
    return null
  },

  '/UserSettings/Download': ({ db, user }) => settingsOf(db, user().id),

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

function settingsOf(db: Database, userId: number) {
  const row = db.get<{ settings: string }>('SELECT settings FROM user_settings WHERE user_id = ?', userId)
  return row ? (JSON.parse(row.settings) as UserSettings) : null
}

/** Thousands of arabic points that make aspects fit in. */
const longest = 100_000
const group = v.record(v.string(), v.unknown())

const sentSettings = v.object({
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
})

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
