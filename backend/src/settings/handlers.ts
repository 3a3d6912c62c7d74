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
      if (settings.length > longest) throw new Refusal(tooMuch)
      db.run('INSERT OR REPLACE INTO user_settings (user_id, settings) VALUES (?, ?)', id, settings)
    })
    return null
  },

  '/UserSettings/Download': ({ db, user }) => settingsOf(db, user().id),

  '/UserChartSettings/Upload': upToMegabytes(1, ({ db, user, read }) => {
    const { id } = user()
    const { list } = read(sentPresets)
    db.transaction(() => {
      const held = presetsOf(db, id)
      if (new Set([...held.keys(), ...Object.keys(list)]).size > mostKinds) throw new Refusal(tooMuch)
      for (const [kind, sent] of Object.entries(list)) {
        const presets = JSON.stringify(withNews(held.get(kind), sent))
        if (presets.length > longest / 4) throw new Refusal(tooMuch)
        db.run(
          'INSERT OR REPLACE INTO user_chart_settings (user_id, kind, presets) VALUES (?, ?, ?)',
          id,
          kind,
          presets
        )
      }
    })
    return null
  }),

  '/UserChartSettings/Download': ({ db, user }) => ({ list: Object.fromEntries(presetsOf(db, user().id)) })
}

function presetsOf(db: Database, userId: number) {
  const rows = db.all<{ kind: string; presets: string }>(
    'SELECT kind, presets FROM user_chart_settings WHERE user_id = ?',
    userId
  )
  return new Map(rows.map(({ kind, presets }) => [kind, JSON.parse(presets) as Tree]))
}

function withNews(held: Tree | undefined, { changed, ...sent }: SentPresets) {
  if (!held || !changed) return sent
  for (const way of changed) takePart(held, sent, way)
  return held
}

/** Lays a part of what was sent over what is held. */
function takePart(held: Tree, sent: Tree, [key = '', ...rest]: string[]) {
  if (!Object.hasOwn(sent, key)) return
  const [last, next] = [Object.hasOwn(held, key) && held[key], sent[key]]
  if (rest.length && isTree(last) && isTree(next) && Array.isArray(last) === Array.isArray(next)) {
    takePart(last, next, rest)
  } else held[key] = next
}

type Tree = Record<string, unknown>
type SentPresets = Tree & { changed?: string[][] | undefined }
const isTree = (value: unknown): value is Tree => typeof value === 'object' && value !== null

function settingsOf(db: Database, userId: number) {
  const row = db.get<{ settings: string }>('SELECT settings FROM user_settings WHERE user_id = ?', userId)
  return row ? (JSON.parse(row.settings) as UserSettings) : null
}

/** Thousands of arabic points that make aspects fit in. */
const longest = 100_000
const tooMuch = '设置内容太多，无法保存'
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

/** Of charts, for an account. The app has 45, with three presets of some 3000 characters each. */
const mostKinds = 100

const sentPresets = v.object({
  version: v.literal(1),
  list: v.record(text(40), v.looseObject({ changed: v.optional(v.array(v.array(v.string()))) }))
})
