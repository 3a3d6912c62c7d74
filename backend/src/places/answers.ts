import type { PlaceApi } from '@korvani/contract'
import type { Answers } from '../core/answers'
import { regions } from './regions'

export const placeAnswers: Answers<PlaceApi> = {
  '/City/GetList': () => regions()
}
