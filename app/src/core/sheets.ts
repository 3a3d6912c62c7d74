import { shallowReactive } from 'vue'
import { topPage } from '@/platform/pages'

/** The sheets that any page can show, with what each is told. */
export interface Sheets {
  confirm: ModalConfirmOptions
}

export const popModalConfirm = opener('confirm')

/** One showing of a sheet. Its options may change while it is open. */
export interface Showing<Options> {
  options: Options
}

/** Shows a sheet over the page on top. What comes of it arrives through the callbacks of the options. */
function opener<Name extends keyof Sheets>(name: Name) {
  return (options: Sheets[Name]) => {
    const sheets = topPage.value?.sheets
    if (!sheets) return
    // Sheets lie on each other in the order of their names here.
    delete sheets[name]
    sheets[name] = shallowReactive<Showing<Sheets[Name]>>({ options })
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
