import type { DirectionApi } from '@korvani/contract'
import { birthShape, paceShape, placeShape } from '../charts/request'
import type { Answers } from '../core/answers'
import { natalAt } from './natal'
import { primaryDirections } from './primaryDirections'
import { directionsShape, pointsShape } from './request'

export const directionAnswers: Answers<DirectionApi> = {
  '/Astro/PrimaryDirections': ({ readPart }) => {
    const settings = readPart(directionsShape)
    const { house_system, calc_method, key_name, direction_method, age_range } = settings
    const natal = natalAt(readPart(birthShape), readPart(placeShape), readPart(pointsShape))
    const list = primaryDirections(natal, settings, readPart(paceShape).day_num_per_year)
    return { house_system, calc_method, key_name, direction_method, age_range, list }
  }
}
