import type { Help } from '@korvani/contract'
import { texts } from '../../core/texts'
import { dangerIn, type Danger } from './examples'

/** What lies before whoever asks. */
type Tool = 'cards' | 'dice' | 'hexagram'

const helpTexts = texts<{ opening: Record<Tool, string> } & Record<Danger, { answer: string; line: string }>>('danger')

/** What somebody hears who writes of danger: nothing else where that is certain, a line where it is only likely. */
export function helpFor(written: string, tool?: Tool): Help {
  const heard = dangerIn(written)
  if (!heard) return {}
  const { answer, line } = helpTexts()[heard.danger]
  if (!heard.isCertain) return { help: line }
  return { stop: tool ? `${helpTexts().opening[tool]}\n\n${answer}` : answer }
}
