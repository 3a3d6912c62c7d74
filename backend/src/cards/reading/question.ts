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

/** What lies before whoever asks, and how it is asked once more. */
const tools = { cards: ['牌', '抽'], dice: ['骰子', '投'], hexagram: ['卦', '起'] } as const

/** What somebody hears who speaks of being in danger. Nothing is read then. */
export function stopAnswer(question: string, tool: keyof typeof tools = 'cards') {
  const [name, again] = tools[tool]
  return stopFor(question)?.answer.replaceAll('牌', name).replaceAll('再抽', `再${again}`)
}

/** Who puts somebody in danger who writes this: themselves, or others. */
export const dangerIn = (written: string) => stopFor(written)?.from

const stopFor = (written: string) => firstFor(toSimplified(written), phrases().questions.stop)

const firstFor = <Entry extends { pattern: string }>(question: string, entries: Entry[]) =>
  entries.find(({ pattern }) => new RegExp(pattern).test(question))

export function understand(written: string): Asked {
  const { courtesy, forms, modals, unwanted, object, options } = phrases().questions
  const story = toSimplified(written).replace(new RegExp(courtesy, 'g'), '')
  const { question, nearest } = askedIn(story)
  const { care, topic } = matterOf(story, question, nearest)
  const [asked = ''] = nearest
  // 怎么办 asks about what was told before it.
  const form = firstFor(/^.{0,3}怎么办/.test(asked) ? question : asked, forms) ?? firstFor(question, forms)
  const { yes, no } = firstFor(question, modals) ?? ownAnswers(question)
  const isUnwanted = new RegExp(unwanted).test(question)
  const thing = object.map((pattern) => new RegExp(pattern).exec(question)?.[1]).find(Boolean)
  const roads = new RegExp(options).exec(question)
  return {
    care,
    topic: topic?.id ?? 'self',
    subject: topic?.text ?? 'general',
    form: form?.id ?? 'state',
    ...(isUnwanted ? { yes: no, no: yes } : { yes, no }),
    he: [question, story].map(personIn).find(Boolean) ?? '对方',
    object: thing && toYou(thing),
    options: roads?.[1] && roads[2] ? [toYou(roads[1]), toYou(roads[2])] : undefined
  }
}

/** So many characters before a question belong to it. What comes earlier is its story. */
const reach = 40

/**
 * People tell a story first, and add their thanks or a worry after: what they ask is the last clause that asks. `nearest`
 * are all clauses, beginning with that one, the later ones last.
 */
function askedIn(story: string) {
  const { asks, forms } = phrases().questions
  const clauses = [...story.matchAll(/[^，。；！？,;!?…~～\s]+[，。；！？,;!?…~～\s]*/g)].map(({ 0: text, index }) => ({
    text: tidy(text),
    from: index,
    to: index + text.length
  }))
  const lastOf = (pattern: string) => clauses.findLastIndex(({ text }) => new RegExp(pattern).test(text))
  const at = [asks, ...forms.map(({ pattern }) => pattern)].map(lastOf).find((index) => index >= 0) ?? -1
  const asked = clauses[at]
  if (!asked) return { question: tidy(story), nearest: [story] }
  const first = clauses.find(({ from }) => asked.to - from <= reach) ?? asked
  return {
    question: tidy(story.slice(first.from, asked.to)),
    nearest: [...clauses.slice(0, at + 1).reverse(), ...clauses.slice(at + 1)].map(({ text }) => text)
  }
}

/** What a question is about, by the nearest words that tell it. */
function matterOf(story: string, question: string, nearest: string[]) {
  const { care, topics, vague } = phrases().questions
  const found = nearest.map((clause) => firstFor(clause, topics))
  const topic = found.find(Boolean) ?? firstFor(story, topics) ?? firstFor(story, vague)

  const warning = firstFor(
    story,
    care.filter(({ always }) => always)
  )
  if (warning) return { topic, care: warning }

  const at = nearest.findIndex((clause) => firstFor(clause, care))
  const told = nearest[at]
  if (told === undefined) return { topic }
  // An illness may belong to the story only: love, work or money are nearer, or named by the question itself.
  const nearer = found.slice(0, question.includes(told) ? Math.min(at, 1) : at)
  if (nearer.some((topic) => topic && topic.text !== 'general')) return { topic }
  // Whose illness it is may stand elsewhere.
  return { topic, care: firstFor(told.includes('我') ? told : story, care) ?? firstFor(told, care) }
}

/** One mark is as good as three. */
const tidy = (question: string) =>
  question.replace(/[，。；！？,;!?…~～\s]+$/, (marks) => (/[？?]/.test(marks) ? '？' : ''))

/** 喜不喜欢, 行不行: some questions hold their own answers. */
function ownAnswers(question: string) {
  const [, , word = '是'] = /(.)不(\1[欢利谱适心乎意靠功真定算悔易重]?)/.exec(question) ?? []
  return { yes: word, no: `不${word}` }
}

/** What is said by the asker, said to the asker. */
const toYou = (words: string) =>
  words.replaceAll('我', '你').replace(/^(现在|马上|立刻|今年|最近|今晚|今天|明天|周末)/, '')

function personIn(text: string) {
  // 他妈妈 is a woman.
  const [pronoun] = /(?<!其|吉)他(?!们|人|的?(妈|姐|妹|女|奶))|她(?!们|的?(爸|哥|弟|男|爷))/.exec(text) ?? []
  const [role] = /老板|上司|领导|同事|客户|面试官|导师|老师|房东|室友|邻居/.exec(text) ?? []
  if (pronoun ?? role) return pronoun ?? role
  if (/女友|女朋友|女生|女孩|学姐|学妹|老婆|妻子|妈|婆婆|女儿|姐|妹|闺蜜/.test(text)) return '她'
  return /男友|男朋友|男生|男孩|学长|学弟|老公|丈夫|爸|父亲|儿子|哥|弟/.test(text) ? '他' : undefined
}
