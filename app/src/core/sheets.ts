import { shallowReactive } from 'vue'
import { topPage } from '@/platform/pages'

/** The sheets that any page can show, with what each is told. */
export interface Sheets {
  confirm: ModalConfirmOptions
  picker: ModalPickerOptions
  timezone: ModalTimezoneOptions
  actions: ActionSheetOptions
  chartStyle: ModalChartStyleChooseOptions
}

export const popModalConfirm = opener('confirm')
export const popModalPicker = opener('picker')
export const popModalTimezone = opener('timezone')
export const popActionSheet = opener('actions')
export const popModalChartStyleChoose = opener('chartStyle')

/** One showing of a sheet. Its options may change while it is open. */
export interface Showing<Options> {
  options: Options
}

/** Shows a sheet over the page on top. What comes of it arrives through the callbacks of the options. */
function opener<Name extends keyof Sheets>(name: Name) {
  return (options: Sheets[Name]) => {
    const showing = shallowReactive<Showing<Sheets[Name]>>({ options })
    const sheets = topPage.value?.sheets
    if (sheets) {
      // Sheets lie on each other in the order of their names here.
      delete sheets[name]
      sheets[name] = showing
    }
    return showing
  }
}

export interface ModalConfirmOptions {
  title?: string
  titleFontsize?: string
  titleColor?: string
  content?: string
  contentFontsize?: string
  contentColor?: string
  /** Markup, shown in place of the content. */
  nodes?: string
  showCancel?: boolean
  cancelText?: string
  cancelColor?: string
  confirmText?: string
  confirmColor?: string
  /** One button below the other, for each of the `confirmTexts`. */
  mutipleConfiem?: boolean
  confirmTexts?: string[]
  confirmColors?: string[]
  /** False shows the texts as they are, in either script. */
  s2t?: boolean
  /** `index` is the position of the button among the `confirmTexts`. */
  success?: (result: { confirm: true; index: number }) => unknown
  fail?: (reason: string) => unknown
  /** After either of the two. */
  complete?: () => unknown
}

export interface ModalPickerOptions {
  title?: string
  /** The chosen row of each wheel. */
  value?: readonly number[]
  /** The rows of the one wheel; with `multiple` a list of rows for each. */
  range?: readonly unknown[]
  multiple?: boolean
  /** The field of a row that is shown, where rows are records. */
  rangeKey?: string
  /** False shows the rows as they are, in either script. */
  s2t?: boolean
  success?: (result: { detail: { value: number[] } }) => unknown
  fail?: (reason: string) => unknown
  /** With `multiple`: the wheel `column` was turned to the row `value`. */
  columnchange?: (change: { detail: { value: number; column: number } }) => unknown
}

/** Zones are hours west of UTC: China is -8. */
export interface ModalTimezoneOptions {
  title?: string
  zone?: number
  success?: (result: { detail: { value: number } }) => unknown
  fail?: (reason: string) => unknown
}

export interface ActionSheetOptions {
  /** Read out, but not shown. */
  title?: string
  itemList?: readonly string[]
  success?: (result: { tapIndex: number }) => unknown
  fail?: (reason: string) => unknown
}

export interface ModalChartStyleChooseOptions {
  /** Positions for `cChartType`, `cChartStyle` and `cChartProfessional`. */
  success?: (result: { detail: { value: readonly number[] } }) => unknown
  fail?: (reason: string) => unknown
}
