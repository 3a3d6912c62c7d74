import { shallowReactive, watch, type Component } from 'vue'
import type { Province } from '@korvani/contract'
import { topPage, type Page } from '@/platform/pages'
import type { Locality } from '@/store/defaultPlace'

/** The sheets that any page can show, with what each is told. */
export interface Sheets {
  confirm: ModalConfirmOptions
  picker: ModalPickerOptions
  timezone: ModalTimezoneOptions
  actions: ActionSheetOptions
  board: ActionBoardOptions
  chartStyle: ModalChartStyleChooseOptions
  dateTime: ModalDateTimeOptions
  address: ModalAddressOptions
  input: ModalInputOptions
  color: ModalColorOptions
  confirmShare: ModalConfirmOptions
  card: CardOptions
}

export const popModalConfirm = opener('confirm')
export const popModalPicker = opener('picker')
export const popModalTimezone = opener('timezone')
export const popActionSheet = opener('actions')
export const popActionBoard = opener('board')
export const popModalChartStyleChoose = opener('chartStyle')
export const popModalDateTime = opener('dateTime')
/** Does nothing while the regions have not come. */
export const popModalAddress = (options: ModalAddressOptions) => {
  if (options.range?.length) popAddress(options)
}
const popAddress = opener('address')
export const popModalInput = opener('input')
export const popModalColor = opener('color')
/** Asks what a share may carry. */
export const popModalConfirmShare = opener('confirmShare')

/** The question goes unanswered, as when the phone's own way to share takes its place. */
export function hideModalConfirmShare() {
  delete topPage.value?.sheets['confirmShare']
}

/**
 * Explains what was tapped, on a card that the next tap takes away. The card is a component of whoever shows it, and holds
 * text, headings and rules:
 *
 *   popCard(HouseCard, { house })
 */
export const popCard = <Card extends AnyCard>(card: Card, props: PropsOf<Card>) =>
  popAnyCard({ card: card as Component, props })
const popAnyCard = opener('card')

/** What was explained about a chart goes with it; all else stays. */
export function hideExplanations({ sheets }: Page) {
  delete sheets['card']
  const asked = sheets['confirm'] as Showing<ModalConfirmOptions> | undefined
  if (asked?.options.isOfChart) delete sheets['confirm']
}

type AnyCard = new (...args: never[]) => { $props: object }
type PropsOf<Card extends AnyCard> = InstanceType<Card>['$props']

/** One showing of a sheet. Its options may change while it is open. */
export interface Showing<Options> {
  options: Options
  isAnswered?: boolean
}

/** True while a sheet before the user waits for an answer. */
export const isAsking = () =>
  Object.values((topPage.value?.sheets ?? {}) as Record<string, Showing<object>>).some(({ isAnswered }) => !isAnswered)

/** For questions that come by themselves: they take the place of none that the user is just answering. */
export async function whenNothingIsAsked() {
  while (isAsking()) await new Promise((resolve) => watch(isAsking, resolve, { once: true }))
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
  /** Tells something about the chart on the page, and goes with it. */
  isOfChart?: boolean
  /** One button below the other, for each of the `confirmTexts`. */
  multipleConfirm?: boolean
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

/** Groups of buttons. */
export interface ActionBoardOptions {
  itemArr?: readonly { title: string; itemList: readonly { title: string; chosen?: boolean }[] }[]
  /** The positions of the group and of the item in it. */
  success?: (result: { tapIndex: number; tapIndex2: number }) => unknown
  fail?: (reason: string) => unknown
}

export interface ModalChartStyleChooseOptions {
  /** Positions for `cChartType`, `cChartStyle` and `cChartProfessional`. */
  success?: (result: { detail: { value: readonly number[] } }) => unknown
  fail?: (reason: string) => unknown
}

/** Any date text can be the start, "yyyy-MM-dd HH:mm" or with seconds. */
export interface ModalDateTimeOptions {
  /** Shown where the switch of `showTabbar` does not stand. */
  title?: string
  datetime?: string
  /** Shows the switch between the usual years and all of them. */
  showTabbar?: boolean
  /** Shows the button that goes to the present moment. */
  showNow?: boolean
  /** That of the clock by which the moment is told, in hours west of UTC: the device's own if it is not given. */
  zone?: number
  lunarDisable?: boolean
  ganzhiDisable?: boolean
  withSecond?: boolean
  /** 0 offers the years 1900 to 2050, 1 all from 100 to 2399, century and digits apart. */
  dateType?: number
  /** 0 solar, 1 lunar, 2 the search by the four pillars. */
  calendarType?: number
  success?: (result: ChosenDateTime) => unknown
  fail?: (reason: string) => unknown
}

export interface ChosenDateTime {
  /** yyyy-MM-dd */
  date: string
  /** HH:mm, and :ss where seconds were asked for. */
  time: string
  /** As the user left them; years outside 1900 to 2050 always come with a `dateType` of 1. */
  dateType: number
  calendarType: number
  /** In milliseconds, where the user has taken the present moment. */
  instant?: number
}

export interface ModalAddressOptions {
  /** Shown where "同出生地" does not stand. */
  title?: string
  /** Offers the birth place, with the reason "setSameAddress". */
  showSame?: boolean
  /** Offers the ways to other places, with the reasons "searchCity" and "naviToSetAddress". */
  showMore?: boolean
  /** Province, city and district, joined by commas. */
  address?: string
  range?: readonly Province[]
  success?: (place: Locality) => unknown
  /** "cancelled", or the way that the user chose instead. */
  fail?: (reason: string) => unknown
}

export interface ModalInputOptions {
  title?: string
  /** 0 one line, 1 several. */
  inputViewType?: number
  minLength?: number
  maxLength?: number
  /** What stands there already. */
  content?: string
  placeholder?: string
  /** The keyboard for one line: "number" has digits, "digit" a decimal point too. */
  mode?: 'text' | 'number' | 'digit'
  /** Says what is wrong with the text, if anything. The sheet then stays open. */
  fault?: (text: string) => string | undefined
  /** A cancelled sheet tells nobody. */
  success?: (result: { detail: { value: string } }) => unknown
}

export interface ModalColorOptions {
  /** What is being coloured, for those who do not see it. */
  title?: string
  /** "#" and six hexadecimal digits, or "rgb(1,2,3)". */
  color: string
  /** Hears of every colour on the way. */
  picking?: (hex: string) => unknown
  success?: (result: { ouColor: PickedColor }) => unknown
  fail?: (reason: string) => unknown
}

/** A colour that was typed comes as it was written, and alone. */
export interface PickedColor {
  hex: string
  rgb?: string
}

export interface CardOptions {
  card: Component
  props: object
}
