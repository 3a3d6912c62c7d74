import * as v from 'valibot'
import { signUps, type ClubApi, type BookClubInfo, type BookClubSummary } from '@korvani/contract'
import { pressId } from '../../core/bookOnce'
import { wholeNumber } from '../../core/checks'
import { Refusal, type Handlers } from '../../core/handlers'
import { pageOf, searchShape, withWords } from '../../core/paging'
import { pictureUrl } from '../../core/pictures'
import { texts } from '../../core/texts'
import { buyContent, hasBought } from '../purchases'

type Club = Omit<BookClubSummary & BookClubInfo, 'user_id' | 'client_id' | 'client_image'>
const clubs = texts<Club[]>('library/clubs')

export const clubHandlers: Handlers<ClubApi> = {
  '/BookClub/List': ({ db, visitor, read }) => {
    const { search, ...page } = read(v.object(searchShape))
    const asking = visitor()
    const found = withWords(clubs(), search, ({ title, author }) => `${title}\n${author}`)
    const { list, total } = pageOf(found, page)
    return {
      list: list.map(({ id, title, author, leader, start_date, cover, status }) => ({
        id,
        title,
        author,
        leader,
        start_date,
        cover: pictureUrl(cover),
        status,
        user_id: asking && hasBought(db, 'book-club', id, asking) ? asking.id : 0
      })),
      total
    }
  },

  '/BookClub/Info': ({ db, visitor, read }) => {
    const { id, content, status, price, price_original } = clubWith(read(v.object({ id: wholeNumber })).id)
    const asking = visitor()
    const user_id = asking && hasBought(db, 'book-club', id, asking) ? asking.id : 0
    return { content, status, price, price_original, user_id, client_id: '', client_image: '' }
  },

  '/BookClub/Buy': ({ db, user, read }) => {
    const asking = user()
    const { press_id, id } = read(v.object({ press_id: pressId, id: wholeNumber }))
    const { status, price } = clubWith(id)
    if (status !== signUps.open) throw new Refusal('该读书会不可报名')
    return buyContent(db, asking, press_id, { kind: 'book-club', id, price, twice: '你已经报过名了' })
  }
}

function clubWith(id: number) {
  const club = clubs().find((candidate) => candidate.id === id)
  if (!club) throw new Refusal('没有找到这个读书会')
  return club
}
