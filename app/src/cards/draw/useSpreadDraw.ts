import { computed, reactive } from 'vue'
import type { CardScope, CardSpread, Deck, DrawnCard } from '@korvani/contract'
import { s2t } from '@/core/words/s2t'
import { toast } from '@/platform/feedback'
import { random, shuffled } from '@/platform/random'
import type { CardKit } from '../kits'
import { exampleQuestions } from './exampleQuestions'

/** All that would be lost if the page were loaded anew. */
export interface Draft {
  step: 'spread' | 'question' | 'cards'
  spread?: CardSpread
  /** What the user has typed; it stays on the way back and for another spread. */
  question: string
  examples: string[]
  /** The cards lie face up and in order, for a draw that was made elsewhere. */
  isOpen: boolean
  /** As they lie on the table. */
  table: DrawnCard[]
  /** Places on the table, in the order in which they were chosen. */
  chosen: number[]
  /** The place of the card that stands for the matter. */
  director?: number
}

const newDraft = (): Draft => ({
  step: 'spread',
  question: '',
  examples: [],
  isOpen: false,
  table: [],
  chosen: [],
  director: undefined
})

/** The way from a spread over a question to the cards drawn for it. */
export function useSpreadDraw(kit: CardKit, deck: () => Deck, before?: Draft) {
  const draft = reactive<Draft>({ ...newDraft(), ...before })

  const question = computed(() => (kit.settings().passQuestion ? '' : draft.spread?.fixed_question || draft.question))

  const status = computed(() => {
    const { spread, chosen, director } = draft
    if (chosen.length < (spread?.card_num ?? 0)) return 'drawing'
    return spread?.need_director && kit.settings().useDirector && director === undefined ? 'director' : 'complete'
  })

  /** Lays out a deck that nobody has seen. */
  function lay() {
    const { showReverse } = kit.settings()
    const [first, end] = rangeOf(kit, deck(), draft.spread)
    const cards = Array.from({ length: end - first }, (_, place): DrawnCard => {
      const index = first + place
      return { index, state: showReverse && !draft.isOpen && random() < 0.5 ? 1 : 0, name: kit.cards[index] }
    })
    draft.table = draft.isOpen ? cards : shuffled(cards)
    draft.chosen = []
    draft.director = undefined
  }

  function choose(spread: CardSpread) {
    draft.spread = spread
    if (kit.settings().passQuestion || spread.fixed_question) return startDrawing()
    const { [spread.id]: own, 0: general = [] } = exampleQuestions[kit.kind]
    draft.examples = shuffled(spread.questions.length ? spread.questions : (own ?? general)).slice(0, 3)
    draft.step = 'question'
  }

  function confirm() {
    if (draft.question.trim()) startDrawing()
    else toast(s2t('请先输入想要咨询的问题吧～'))
  }

  function startDrawing() {
    lay()
    draft.step = 'cards'
  }

  /** False where the way leads out of the page. */
  function back() {
    if (draft.step === 'spread') return false
    const hasAsked = draft.step === 'cards' && !kit.settings().passQuestion && !draft.spread?.fixed_question
    draft.step = hasAsked ? 'question' : 'spread'
    return true
  }

  /** A place of a spread may take certain cards only. */
  function isAllowed({ index }: DrawnCard) {
    const { spread, chosen } = draft
    if (!spread || status.value === 'complete') return false
    const place = status.value === 'drawing' ? spread.items[chosen.length] : spread.director
    return !spread.need_scope || isWithin(index, place?.card_num_scope)
  }

  const isTaken = (place: number) => draft.chosen.includes(place) || draft.director === place

  function tap(place: number) {
    const card = draft.table[place]
    if (!card) return
    if (isTaken(place) && draft.isOpen && kit.settings().showReverse) card.state = card.state ? 0 : 1
    else if (status.value === 'complete') toast(s2t('牌数已满'))
    else if (isTaken(place)) return
    else if (status.value === 'drawing') draft.chosen.push(place)
    else draft.director = place
  }

  /** Takes the cards on top for all places that are still free. */
  function takeRest() {
    const count = draft.spread?.card_num ?? 0
    const free = draft.table.slice(0, count).flatMap((_, place) => (draft.chosen.includes(place) ? [] : [place]))
    draft.chosen.push(...free.slice(0, count - draft.chosen.length))
  }

  function changeMode() {
    draft.isOpen = !draft.isOpen
    lay()
  }

  /** What the page of the result is handed. */
  function result() {
    const at = (place: number) => draft.table[place] as DrawnCard
    return {
      spreadId: draft.spread?.id,
      deckId: kit.settings().deckId,
      question: question.value,
      cards: draft.chosen.map(at),
      director: draft.director === undefined ? null : at(draft.director)
    }
  }

  /** The way that the cards are shown stays as it was chosen. */
  const restart = () => Object.assign(draft, { ...newDraft(), spread: undefined, isOpen: draft.isOpen })

  return {
    draft,
    question,
    status,
    choose,
    confirm,
    back,
    lay,
    isAllowed,
    isTaken,
    tap,
    takeRest,
    changeMode,
    result,
    restart
  }
}
export type SpreadDraw = ReturnType<typeof useSpreadDraw>

const majors = 22

/** The cards that are in play. Only tarot can do with a part of them. */
function rangeOf({ kind, settings }: CardKit, { card_num }: Deck, spread?: CardSpread): CardScope {
  const isWhole = kind === 'lenormand' || spread?.need_scope || card_num < 78
  const range = isWhole ? 0 : settings().cardType
  if (range === 1) return [0, majors]
  return [range === 2 ? majors : 0, card_num]
}

const isWithin = (index: number, [first, last]: CardScope = [0, Infinity]) => index >= first && index <= last
