import { toSimplified } from '../../core/simplified'
import { phrases, type Care, type Subject } from './phrases'

/** What somebody wants to know, as far as the wording tells. */
export interface Asked {
  /** Nothing that cards could decide. */
  care?: Care
  topic: string
  subject: Subject
  /** Whether something will be, whether to do it, to leave it, why, how … */
  form: string
  /** The words for yes and no, turned round where yes would be the bad news. */
  yes: string
  no: string
  /** The other person. */
  he: string
  /** What is to be done or not. */
  object?: string
  /** Between what the choice is. */
  options?: [string, string]
}

/** What somebody hears who speaks of being in danger. No card is read then. */
export const stopAnswer = (question: string) => stopFor(question)?.answer
/** Who puts somebody in danger who writes this: themselves, or others. */
export const dangerIn = (written: string) => stopFor(written)?.from

const stopFor = (written: string) => firstFor(toSimplified(written), phrases().questions.stop)

const firstFor = <Entry extends { pattern: string }>(question: string, entries: Entry[]) =>
  entries.find(({ pattern }) => new RegExp(pattern).test(question))

export function understand(written: string): Asked {
  const question = toSimplified(written)
  const { care, topics, forms, modals, unwanted, object, options } = phrases().questions
  const firstOf = <Entry extends { pattern: string }>(entries: Entry[]) => firstFor(question, entries)

  const topic = firstOf(topics)
  const { yes = '是', no = '不是' } = firstOf(modals) ?? {}
  const isUnwanted = new RegExp(unwanted).test(question)
  const thing = object.map((pattern) => new RegExp(pattern).exec(question)?.[1]).find(Boolean)
  const roads = new RegExp(options).exec(question)
  return {
    care: firstOf(care),
    topic: topic?.id ?? 'self',
    subject: topic?.text ?? 'general',
    form: firstOf(forms)?.id ?? 'state',
    ...(isUnwanted ? { yes: no, no: yes } : { yes, no }),
    he: personIn(question),
    object: thing && toYou(thing),
    options: roads?.[1] && roads[2] ? [toYou(roads[1]), toYou(roads[2])] : undefined
  }
}

/** What is said by the asker, said to the asker. */
const toYou = (words: string) => words.replaceAll('我', '你').replace(/^(现在|马上|立刻|今年|最近)/, '')

function personIn(question: string) {
  const [person] = /老板|上司|领导|同事|客户|面试官/.exec(question) ?? []
  if (person) return person
  if (/她|女友|女朋友|老婆|妻子|妈|婆婆|女儿|姐|妹|闺蜜/.test(question)) return '她'
  return /(?<!其|吉)他(?!们|人)|男友|男朋友|老公|丈夫|爸|父亲|儿子|哥|弟/.test(question) ? '他' : '对方'
}
