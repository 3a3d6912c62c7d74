import * as v from 'valibot'
import type { PlaceApi } from '@korvani/contract'
import { text, wholeNumber } from '../core/checks'
import type { Handlers } from '../core/handlers'
import { searchCities } from './citySearch'
import { regions } from './regions'

export const placeHandlers: Handlers<PlaceApi> = {
  '/City/GetList': regions,

  async '/City/Search'({ read }) {
    const { name, page, limit } = read(searchShape)
    const found = await searchCities(name)
    return found.slice((page - 1) * limit, page * limit)
  }
}

const searchShape = v.object({
  name: text(100),
  page: v.pipe(wholeNumber, v.minValue(1)),
  limit: v.pipe(wholeNumber, v.minValue(1), v.maxValue(50))
})
