import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import type { LoginInfo } from '@korvani/contract'
import { readStored } from '@/platform/storage'
import { useLogin } from '@/store/server'
import { useAutoSync, useSettings } from '@/store/settings'
import { useSyncState } from '@/store/syncMarks'
import { manualChangeSettings } from './changeSettings'
import { request } from './requests/request'

const post = vi.spyOn(request, 'post')
const sent = () => post.mock.calls.map(([path, body]) => [path, (body as { term: unknown }).term])
const setTerm = (termType: number) => manualChangeSettings({ method: 'settingsTerm', obj: { termType } })
const term = (termType: number) => ({ termType, faceType: 0, triplicityType: 0 })

beforeEach(() => {
  setActivePinia(createPinia())
  post.mockReset().mockResolvedValue({ code: 0, msg: '', data: { until: 0 } as never })
  useLogin().loginInfo = { token: 'held', user: { id: 1 } } as LoginInfo
  useSyncState().setHeard({ settings: { userId: 1, until: 0 } })
})

it('changes the given fields at once and for good, and sends them in silence', async () => {
  setTerm(1)
  expect(useSettings().settingsTerm).toEqual(term(1))
  expect(readStored('settingsTerm')).toEqual(term(1))
  await flushPromises()
  expect(sent()).toEqual([['/UserSettings/Upload', { termType: 1 }]])
  expect(Object.keys(post.mock.lastCall?.[1] ?? {})).toHaveLength(16)
  expect(post.mock.lastCall?.[2]).toEqual({ loading: false, showToast: false, background: true })
})

it('leaves the last of quick changes in the account, also when an upload before it failed', async () => {
  vi.spyOn(console, 'warn').mockImplementationOnce(() => undefined)
  post.mockRejectedValueOnce(new Error('request:fail'))
  setTerm(1)
  await flushPromises()
  for (const termType of [2, 3]) setTerm(termType)
  await vi.waitFor(() => expect(post).toHaveBeenCalledTimes(2))
  expect(sent()[1]).toEqual(['/UserSettings/Upload', { termType: 3 }])
})

it.each([
  ['nobody is logged in', () => (useLogin().loginInfo = null)],
  ['automatic sync is off', () => useAutoSync().setSyncSetting({ autoSync: false })],
  ['settings are left out of it', () => useAutoSync().setSyncSetting({ settings: false })]
])('keeps the change on the device when %s', async (_, prepare) => {
  prepare()
  setTerm(4)
  await flushPromises()
  expect(useSettings().settingsTerm.termType).toBe(4)
  expect(post).not.toHaveBeenCalled()
})
