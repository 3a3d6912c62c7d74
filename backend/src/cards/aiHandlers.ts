import * as v from 'valibot'
import { divinationKinds, readingScores, type CardApi } from '@korvani/contract'
import { sign, text, wholeNumber } from '../core/checks'
import { Refusal, Told, type Handler, type Handlers } from '../core/handlers'
import { pageShape } from '../core/paging'
import { deleteReading, giveReading, listReadings, rateReading } from './aiReadings'
import { lenormandKit, tarotKit, type CardKit } from './kits'
import { tarotCards } from './reading/tarotCards'
import { readCards, readRoll } from './readings'
import { birthday, diceFaces, drawOf, gender, questionText } from './shapes'
import { spreadOf } from './spreads'

type CardAnswer = Handler<CardApi['/Ai/TarotAI']['body'], CardApi['/Ai/TarotAI']['data']>
type AiApi = Pick<
  CardApi,
  | '/Ai/TarotAI'
  | '/Ai/LenormandAI'
  | '/Ai/DiceAI'
  | '/Ai/TarotDaily'
  | '/UserAi/SetScore'
  | '/UserAi/MyList'
  | '/UserAi/Del'
>

const asked = v.pipe(
  questionText,
  v.check((text) => Boolean(text.trim()), '没有提出问题，不能进行解读')
)

const cardReading =
  (kit: CardKit): CardAnswer =>
  ({ db, settings, user, read }) => {
    const info = v.object({ ...drawOf(kit), spread_id: wholeNumber, gender, birthday })
    const { question, check, tarot_info } = read(v.object({ question: asked, check: v.boolean(), tarot_info: info }))
    const { spread_id, deck_id, cards, director, gender: sex } = tarot_info
    const spread = spreadOf(kit, spread_id)
    if (cards.length !== spread.card_num) throw new Refusal('牌数和牌阵对不上，请重新抽牌')

    return giveReading(db, user(), {
      type: kit.type,
      question,
      params: { spread_id, deck_id, cards, director },
      voucher: spread.ai_product.product_no,
      mayRepeat: !check,
      write: (earlier) => readCards(settings(), kit, { question, spread, cards, director, gender: sex, earlier })
    })
  }

export const aiHandlers: Handlers<AiApi> = {
  '/Ai/TarotAI': cardReading(tarotKit),
  '/Ai/LenormandAI': cardReading(lenormandKit),

  '/Ai/DiceAI': ({ db, settings, user, readPart }) => {
    const { question, ...roll } = readPart(v.object({ question: asked, ...diceFaces, sign }))
    return giveReading(db, user(), {
      type: divinationKinds.dice,
      question,
      params: roll,
      voucher: 'diceA1',
      mayRepeat: true,
      write: (earlier) => readRoll(settings(), question, roll, earlier)
    })
  },

  '/Ai/TarotDaily': ({ read }) => {
    const index = v.pipe(wholeNumber, v.minValue(0), v.maxValue(tarotKit.cardNum - 1))
    const { card_index, state } = read(v.object({ card_index: index, state: v.picklist([0, 1]) }))
    const says = tarotCards()[card_index]?.[state ? 'reversed' : 'upright']
    return { output: says ? `${says.general}\n\n${says.day}` : '' }
  },

  '/UserAi/SetScore': ({ db, user, read }) => {
    const { id, score } = read(v.object({ id: wholeNumber, score: v.picklist(Object.values(readingScores)) }))
    rateReading(db, user().id, id, score)
    return new Told(score === readingScores.liked ? '谢谢你的喜欢' : '谢谢你告诉我们', null)
  },
  '/UserAi/MyList': ({ db, user, read }) => {
    const kinds = v.picklist([0, ...Object.values(divinationKinds)])
    return listReadings(db, user().id, read(v.object({ ...pageShape, type: kinds, search: text(100) })))
  },
  '/UserAi/Del': ({ db, user, read }) => {
    deleteReading(db, user().id, read(v.object({ id: wholeNumber })).id)
    return null
  }
}
