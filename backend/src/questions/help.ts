import type { Help } from '@korvani/contract'
import { texts } from '../core/texts'
import { dangerIn, type Danger } from './examples'
import { phrasesFor, type Say } from './phrasesFor'
import { understand } from './question'
import type { Care } from './rules'

/** What lies before whoever asks. */
type Tool = 'cards' | 'dice' | 'hexagram'

const helpTexts = texts<{ opening: Record<Tool, string> } & Record<Danger, { answer: string; line: string }>>(
  'questions/danger'
)

/** What somebody hears who writes of danger: nothing else where that is certain, a line where it is only likely. */
export function helpFor(written: string, tool?: Tool): Help {
  const heard = dangerIn(written)
  if (!heard) return {}
  const { answer, line } = helpTexts()[heard.danger]
  if (!heard.isCertain) return { help: line }
  return { stop: tool ? `${helpTexts().opening[tool]}\n\n${answer}` : answer }
}

/** Puts the line under what was said, unless that has named its number already. */
export function withLine(said: string, help: string | undefined) {
  const [number] = /\d{5}/.exec(help ?? '') ?? []
  return number && !said.includes(number) ? `${said}\n\n${help}` : said
}

/** How each calls itself and what it shows, for phrases that speak of cards. */
const names = { dice: ['骰子', '点数'], hexagram: ['卦', '卦象'] } as const
type Wordless = keyof typeof names

/** Where nothing should be decided: what dice and hexagrams say, which have no pictures to speak by. */
export function careWords({ text, lines, close }: Care, tool: Wordless, say: Say, open = '') {
  const kindly = lines ? [open + say('first kindly', lines) + say('second kindly', lines)] : []
  const [name, sight] = names[tool]
  return [text, ...kindly, close].join('\n\n').replaceAll('牌', name).replaceAll('画面', sight)
}

/** The same as `helpFor`, and what is said with care where nothing should be decided. Cards do so in their reading. */
export function heed(question: string, tool: Tool): Help {
  const { stop, help } = helpFor(question, tool)
  const { care } = understand(question)
  if (stop || !care) return { stop, help }
  if (tool === 'cards') return { help: help ?? care.close }
  const words = careWords(care, tool, phrasesFor([tool, question.trim()]).say)
  return { stop: withLine(words, help) }
}
