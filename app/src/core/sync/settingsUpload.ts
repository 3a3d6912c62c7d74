import type { KnownSettings, ResponseEnvelope, TakenSettings } from '@korvani/contract'
import { changedPresets } from '@/store/chartSettings'
import { useLogin } from '@/store/server'
import { settingsDefaults } from '@/store/settings'
import { changesOf, forgetTimes, noteChangesSent, useSyncState } from '@/store/syncMarks'
import type { RequestOptions } from '../requests/request'
import { askAccount, type SyncOptions } from './syncCall'

// Settings do not come down by themselves, so each phone remembers which of its own the account has taken, and when. They go
// up once more when the account turns out to come from a backup, and give way there to everything newer.

const names = [...Object.keys(settingsDefaults), changedPresets]

interface SentGroup {
  name: string
  fields: string[]
  /** What stands before its fields in the account's names for them. */
  way: string
}

/** Resolves with whether they have arrived. */
export async function uploadGroups(
  groups: SentGroup[],
  ask: (known: KnownSettings, options: RequestOptions) => Promise<ResponseEnvelope<TakenSettings>>,
  options: SyncOptions,
  syncAgain: () => unknown
) {
  const sent = groups.map((group) => ({ ...group, again: options.showToast ? {} : sentAgain(group.name) }))
  const times = Object.fromEntries(
    sent.flatMap(({ way, again }) => Object.entries(again).map(([field, time]) => [way + field, time]))
  )
  const forget = noteChangesSent(names)
  const known = { since: settingsHeard()?.until ?? 0, times }
  const answer = await askAccount((how) => ask(known, how), options, { name: 'settings', run: syncAgain })
  if (!answer) return false
  const { until, isBehind } = answer.data
  if (settingsHeard()) {
    noteHeard(until)
    for (const { name, fields, again } of sent) {
      noteTaken(name, { ...Object.fromEntries(fields.map((field) => [field, until])), ...again })
    }
  }
  if (isBehind) markTaken()
  forget(new Set(groups.map(({ name }) => name)))
  if (isBehind) syncAgain()
  return true
}

/** How far this device has heard the settings of the account. Nothing before it has met them. */
export function settingsHeard() {
  const heard = useSyncState().heard['settings']
  return heard?.userId === userId() ? heard : undefined
}

export function meetSettings() {
  forgetTimes(names)
  noteHeard(0)
}

function noteHeard(until: number) {
  const { heard, setHeard } = useSyncState()
  setHeard({ ...heard, settings: { userId: userId(), until } })
}

const userId = () => useLogin().loginInfo?.user.id ?? 0

function noteTaken(name: string, times: Record<string, number>) {
  const { fieldTimes, setFieldTimes } = useSyncState()
  setFieldTimes({ ...fieldTimes, [name]: { ...fieldTimes[name], ...times } })
}

/** Whatever the account has taken once counts as changed, from then on. */
function markTaken() {
  const { changedFields, setChangedFields, fieldTimes } = useSyncState()
  const marks = names.map((name) => [name, { ...fieldTimes[name], ...changedFields[name] }] as const)
  setChangedFields({ ...changedFields, ...Object.fromEntries(marks) })
}

/** Those among the changes of a group that the account has taken once, and when. */
function sentAgain(name: string) {
  const taken = useSyncState().fieldTimes[name]
  return Object.fromEntries(Object.entries(changesOf(name) ?? {}).filter(([field, time]) => taken?.[field] === time))
}
