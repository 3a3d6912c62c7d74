import { defineStore } from 'pinia'
import { ref } from 'vue'
import { hasStored, onStoredElsewhere, readStored, writeStored } from '@/platform/storage'
import { doubleChartSettingNames, singleChartSettingNames } from './chartSettingKinds'
import { doubleChartPresets, singleChartPresets } from './chartSettingPresets'
import type { ChartSettingEntry, ChartSettingPreset } from './chartSettingPresets'
import { copy, isRecord } from './fields'
import { soundPreset } from './soundPreset'
import { forgetChanges, noteChanges } from './syncMarks'

export type { ChartSettingEntry, ChartSettingPreset }

/** Under which the parts of presets are noted that were changed: "natal.list.0.houseTypeIndex". */
export const changedPresets = 'chartSettings'

/** Entries of an earlier version are replaced by the built-in presets. */
const paramsVersion = 19

const allNames = [...singleChartSettingNames, ...doubleChartSettingNames]
const storageKey = (name: string) => `chartSetting-${name}`

/** The preset of a chart kind: the one in use, or the one at this place. */
export function chartSetting(name: string, index?: number): ChartSettingPreset | null {
  const entry = useChartSettings().chartSettingMap[name]
  return entry?.list[index ?? entry.type] ?? null
}

export const useChartSettings = defineStore('chartSettings', () => {
  const chartSettingMap = ref(initialChartSettingMap())

  function setChartSetting({ name, data }: { name: string; data: ChartSettingEntry }, persist = false) {
    const entry = copy(data)
    chartSettingMap.value[name] = entry
    if (persist) void writeStored(storageKey(name), entry)
  }

  function change(name: string, persist: boolean, edit: (entry: ChartSettingEntry) => void) {
    const last = chartSettingMap.value[name]
    if (!last) return
    const entry = copy(last)
    edit(entry)
    if (persist) noteChanges([changedPresets], changedParts(name, last, entry))
    setChartSetting({ name, data: entry }, persist)
  }

  /** Replaces the preset in use. */
  function setChartSettingCurrent({ name, data }: { name: string; data: ChartSettingPreset }, persist = false) {
    change(name, persist, (entry) => {
      entry.list[entry.type] = data
    })
  }

  /** Takes the preset at this place into use, or else the next one. */
  function changeChartSettingType({ name, index }: { name: string; index?: number }, persist = false) {
    change(name, persist, (entry) => {
      entry.type = index ?? (entry.type + 1) % entry.list.length
    })
  }

  /** On this device: the account keeps what it holds. */
  function resetChartParams() {
    for (const name of singleChartSettingNames) setChartSetting({ name, data: singleChartPresets }, true)
    for (const name of doubleChartSettingNames) setChartSetting({ name, data: doubleChartPresets }, true)
    forgetChanges([changedPresets])
  }

  /** A version that cannot be read says nothing against the user's entries, so they stay. */
  function initParams() {
    const version = readStored<number>('paramsVersion', (value) => typeof value === 'number')
    const outdated = version === undefined ? !hasStored('paramsVersion') : version < paramsVersion
    if (outdated || version === undefined) void writeStored('paramsVersion', paramsVersion)
    if (outdated) resetChartParams()
    else loadChartSettings()
  }

  /** A kind without a readable entry keeps the built-in presets, in memory. */
  function loadChartSettings() {
    for (const name of allNames) loadChartSetting(name)
  }

  function loadChartSetting(name: string) {
    const data = readStored<ChartSettingEntry>(storageKey(name), isChartSettingEntry)
    if (data) chartSettingMap.value[name] = soundEntry(name, data)
  }
  for (const name of allNames) onStoredElsewhere(storageKey(name), () => loadChartSetting(name))
  initParams()

  return {
    chartSettingMap,
    paramsVersion,
    setChartSetting,
    setChartSettingCurrent,
    changeChartSettingType,
    resetChartParams
  }
})

const changedParts = (path: string, last: unknown, next: unknown): string[] =>
  typeof last === 'object' && typeof next === 'object'
    ? Object.keys({ ...last, ...next }).flatMap((key) =>
        changedParts(`${path}.${key}`, (last as Parts)?.[key], (next as Parts)?.[key])
      )
    : last === next
      ? []
      : [path]
type Parts = Record<string, unknown> | null

/** Three kinds of two rings have always started with the presets of one ring; a reset gives them their own. */
const startsSingle = ['primaryDirection', 'circumambulation', 'continuousProfection']
const presetsOf = (name: string) =>
  startsSingle.includes(name) || singleChartSettingNames.some((single) => single === name)
    ? singleChartPresets
    : doubleChartPresets

export const initialChartSettingMap = () => Object.fromEntries(allNames.map((name) => [name, copy(presetsOf(name))]))

export const isChartSettingEntry = (value: unknown): value is ChartSettingEntry => {
  const { type, list } = (value ?? {}) as Partial<ChartSettingEntry>
  return Array.isArray(list) && typeof type === 'number' && Boolean(list[type]) && list.every(isRecord)
}

/** Has the three presets of the kind, each of which a chart can be asked for with. */
export const soundEntry = (name: string, { type, list }: ChartSettingEntry): ChartSettingEntry => ({
  type,
  list: presetsOf(name).list.map((initial, place) => soundPreset(initial, list[place] ?? initial))
})
