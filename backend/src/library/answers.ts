import * as v from 'valibot'
import type { DocumentSection, LibraryApi } from '@korvani/contract'
import { Refusal, type Answers } from '../core/answers'
import { text } from '../core/checks'
import { texts } from '../core/texts'

interface HelpText {
  title: string
  list: DocumentSection[]
  /** Who reads it may still have a question. */
  asks?: boolean
}
const help = texts<Record<string, HelpText>>('help')

export const libraryAnswers: Answers<LibraryApi> = {
  '/About/AboutAny': ({ readPart }) => {
    const { about } = readPart(v.object({ about: text(40) }))
    const document = Object.hasOwn(help(), about) ? help()[about] : undefined
    if (!document) throw new Refusal('这篇说明还没有写好')
    return { title: document.title, list: document.list, show_bottom_btn: document.asks ?? false }
  }
}
