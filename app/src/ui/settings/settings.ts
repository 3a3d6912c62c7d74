import { manualChangeSettings } from '@/core/changeSettings'
import { useSettings, type Settings, type SettingsGroup } from '@/store/settings'

/**
 * A page of settings is a table: sections of rows, drawn by SettingPage. What a row shows and changes is its
 * `setting`; its other fields make it a switch, a picker, a number, a choice of chips or a way to another page.
 */
export interface SettingSection {
  label?: string
  rows: readonly SettingRow[]
  /** Stands small under the rows. */
  note?: string
  /** A word at the end of the label that can be tapped. */
  action?: { label: string; run: () => unknown }
  /** So many rows show before the section is unfolded. */
  folded?: number
  shown?: () => boolean
}

export type SettingRow = SwitchRow | PickerRow | NumberRow | TypedRow | StepRow | LinkRow | ChipsRow

interface RowBase {
  label: string
  /** Tapping the label explains it, or opens what does. */
  tips?: Tips | (() => unknown)
  shown?: () => boolean
}

export interface Tips {
  title?: string
  content: string
}

export interface SwitchRow extends Omit<RowBase, 'label'> {
  /** With two labels, the first names the state of being on and the second that of being off. */
  label: string | readonly [string, string]
  setting: Setting<boolean>
  disabled?: () => boolean
}

export interface PickerRow extends RowBase {
  options: readonly string[]
  /** A position in the options. One that they lack, of another version, shows as the first and stays as it is. */
  setting: Setting<number>
  /** In place of the chosen option. */
  value?: () => string
  /** False shows the options as they are, in either script. */
  s2t?: false
  disabled?: () => boolean
}

export interface NumberRow extends RowBase {
  /** What the sheet says that asks for it, and the numbers that it takes. */
  ask: { title: string; placeholder: string; least: number; most: number }
  unit: string
  setting: Setting<number>
  disabled?: () => boolean
}

/** A whole number that is typed within the row; none while the field is empty. */
export interface TypedRow extends RowBase {
  digits: number
  setting: Setting<number | undefined>
}

/** Degrees that go up and down by halves. */
export interface StepRow extends RowBase {
  most: number
  setting: Setting<number>
}

export interface LinkRow extends RowBase {
  value?: () => string
  /** The address of a page, or what else happens. */
  opens: string | (() => unknown)
}

export interface ChipsRow {
  label?: string
  chips: readonly SettingChip[]
  /** So many chips show before they are unfolded. */
  folded?: number
  shown?: () => boolean
}

export interface SettingChip {
  label: string
  icon?: string
  tips?: string
  disabled?: () => boolean
  setting: Setting<boolean>
}

export interface Setting<Value> {
  get(): Value
  set(value: Value): unknown
}

/** A field of the settings for all charts: it holds at once, and follows the user. */
export const inGroup = <Group extends SettingsGroup, Field extends keyof Settings[Group]>(
  method: Group,
  field: Field
): Setting<Settings[Group][Field]> => ({
  get: () => (useSettings()[method] as Settings[Group])[field],
  set: (value) => manualChangeSettings({ method, obj: { [field]: value } as unknown as Partial<Settings[Group]> })
})

/** A field of a record that is edited on a copy. */
export const inRecord = <Item extends object, Field extends keyof Item>(
  record: Item,
  field: Field
): Setting<Item[Field]> => ({
  get: () => record[field],
  set: (value) => (record[field] = value)
})

/** For a picker: the position of a setting that keeps one of these values itself. */
export const positionIn = <Value>(values: readonly Value[], { get, set }: Setting<Value>): Setting<number> => ({
  get: () => values.indexOf(get()),
  set: (position) => set(values[position] as Value)
})

/** For one of several that can be chosen: whether a setting that keeps a list of them holds this one. */
export const memberOf = <Value>(value: Value, { get, set }: Setting<Value[]>): Setting<boolean> => ({
  get: () => get().includes(value),
  set: (on) => set([...get().filter((other) => other !== value), ...(on ? [value] : [])])
})

/** What a picker shows for a table of options. Their short names are for narrower places. */
export const labelsOf = (options: readonly ({ str: string } | { name: string } | { item: string })[]) =>
  options.map((option) => ('str' in option ? option.str : 'item' in option ? option.item : option.name))
