import { defineStore } from 'pinia'
import type { BirthGroup } from '@korvani/contract'
import { hasStored, readStored } from '@/platform/storage'
import { makeBirthRecord, sampleBirthInfos, sampleSelf, type BirthInfo } from './birthRecord'
import { always, inMemory, isRecord, stored, useFields, whenAsked } from './fields'

export type { BirthInfo }

/**
 * The user's birth records and their folders, newest change first; deleted ones stay, marked, until the server
 * has been told. The operations set ids, stamps and flags on the record that they are given, because callers
 * upload it afterwards, and keep a copy.
 */
export const useBirthInfos = defineStore('birthInfos', () => {
  const lists = useFields({
    birthInfoList: whenAsked('setBirthInfoList', readBirthInfoList),
    birthGroupList: whenAsked('setBirthGroupList', stored<BirthGroup[]>([])),
    /** The two records of a comparison. */
    coChartBirths: inMemory('setDoubleBirths', [] as BirthInfo[]),
    luckCityChartBirths: inMemory('setLuckCityChartBirths', [] as BirthInfo[])
  })
  const { birthInfoList, setBirthInfoList, birthGroupList, setBirthGroupList, coChartBirths, setDoubleBirths } = lists

  const { chartBirth, keepChartBirth, chartBirthLast, keepChartBirthLast } = useFields({
    /** The record whose charts are shown. There always is one. */
    chartBirth: whenAsked('keepChartBirth', readChartBirth),
    /** The one that it took the place of. */
    chartBirthLast: always('keepChartBirthLast', (key) => readBirths<BirthInfo>(key, isRecord) ?? null)
  })

  /** Wakes what watches the chart birth, also with the same record. */
  function setChartBirth(record: BirthInfo, persist = false) {
    if (record.id !== chartBirth.value.id) setChartBirthLast(chartBirth.value)
    keepChartBirth({ ...record }, persist)
  }

  const setChartBirthLast = (record: BirthInfo | null) => keepChartBirthLast(record && { ...record })

  // At launch. Samples are stored when nothing is there, never over something that could not be read.

  /** Writes only what is new: other windows follow every write, and may be showing a passing chart. */
  function initChartBirth() {
    const held = readBirths<BirthInfo>('chartBirth', isRecord)
    const record = readChartBirth('chartBirth')
    const isNew = held ? JSON.stringify(held) !== JSON.stringify(record) : !hasStored('chartBirth')
    keepChartBirth(record, isNew)
  }

  function initBirthInfoList() {
    if (!hasStored('birthInfoList')) setBirthInfoList(birthInfoList.value, true)
  }

  function createBirth(record: BirthInfo, makeCurrent = false) {
    const now = Date.now()
    Object.assign(record, { id: record.id || now, updateTime: now, isDel: 0, isLocal: 1 })
    const entry = makeBirthRecord({ ...record, setType: 1 })
    setBirthInfoList([entry, ...birthInfoList.value], true)
    if (makeCurrent) setChartBirth(entry, true)
  }

  /** An edited sample becomes a record of the user's own. */
  function editBirth(record: BirthInfo, keepTime = false) {
    const oldId = record.id
    const others = without(birthInfoList.value, oldId)
    const now = Date.now()
    if (!keepTime) record.updateTime = now
    if (record.setType === 0) record.id = now
    record.setType = 1
    setBirthInfoList([{ ...record }, ...others], true)
    if (chartBirth.value.id === oldId) setChartBirth(record, true)
    if (chartBirthLast.value?.id === oldId) setChartBirthLast(record)
    if (coChartBirths.value.length) setDoubleBirths(replaced(coChartBirths.value, oldId, record))
  }

  /** The server still has to be told of a record that it holds. */
  function deleteBirth(record: BirthInfo) {
    if (record.isLocal === 1) {
      setBirthInfoList(without(birthInfoList.value, record.id), true)
    } else {
      Object.assign(record, { updateTime: Date.now(), isDel: 1 })
      setBirthInfoList(replaced(birthInfoList.value, record.id, record), true)
    }
  }

  /** Pins or unpins. */
  function topBirth(record: BirthInfo) {
    Object.assign(record, { updateTime: Date.now(), isTop: !record.isTop })
    setBirthInfoList([{ ...record }, ...without(birthInfoList.value, record.id)], true)
  }

  /** Gives back the same folder, complete. */
  function createBirthGroup(fields: Pick<BirthGroup, 'name' | 'modified'>): BirthGroup {
    const now = Date.now()
    const group = Object.assign(fields, { id: now, ids: [], updateTime: now, isDel: 0, isLocal: 1 })
    setBirthGroupList([{ ...group }, ...birthGroupList.value], true)
    return group
  }

  function editBirthGroup(group: BirthGroup, keepTime = false) {
    if (!keepTime) group.updateTime = Date.now()
    setBirthGroupList([{ ...group }, ...without(birthGroupList.value, group.id)], true)
  }

  return {
    ...lists,
    chartBirth,
    chartBirthLast,
    setChartBirth,
    setChartBirthLast,
    initChartBirth,
    initBirthInfoList,
    createBirth,
    editBirth,
    deleteBirth,
    topBirth,
    createBirthGroup,
    editBirthGroup
  }
})

const without = <Entry extends { id: number }>(list: Entry[], id: number) => list.filter((entry) => entry.id !== id)

const replaced = (list: BirthInfo[], id: number, record: BirthInfo) =>
  list.map((entry) => (entry.id === id ? { ...record } : entry))

function readChartBirth(key: string) {
  const record = readBirths<BirthInfo>(key, isRecord)
  return record ? makeBirthRecord(record) : sampleSelf()
}

function readBirthInfoList(key: string) {
  const list = readBirths<BirthInfo[]>(key, Array.isArray)?.filter(isRecord)
  return list?.length ? list.map(makeBirthRecord) : sampleBirthInfos()
}

/** What is stored, as it is or as URI-encoded JSON; undefined for nothing, also for what cannot be read. */
function readBirths<Value>(key: string, fits: (value: unknown) => boolean) {
  const value = readStored(key, (found) => !found || fits(decoded(found)))
  return value ? (decoded(value) as Value) : undefined
}

function decoded(value: unknown): unknown {
  if (typeof value !== 'string') return value
  try {
    return JSON.parse(decodeURIComponent(value))
  } catch {
    return undefined
  }
}
