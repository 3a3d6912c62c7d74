import type { DirectionApi } from '@korvani/contract'
import { birthShape, paceShape, placeShape } from '../../charts/request'
import type { Handlers } from '../../core/handlers'
import { risingTimes } from './ascensions'
import { circumambulations } from './circumambulations'
import { natalAt } from './natal'
import { primaryDirections } from './primaryDirections'
import { meetingReading, termReading } from './readings'
import { circumambulationsShape, directionsShape, pointsShape, readingShape } from './request'

export const directionHandlers: Handlers<DirectionApi> = {
  '/Astro/PrimaryDirections': ({ readPart }) => {
    const settings = readPart(directionsShape)
    const { house_system, calc_method, key_name, direction_method, age_range } = settings
    const natal = natalAt(readPart(birthShape), readPart(placeShape), readPart(pointsShape))
    const list = primaryDirections(natal, settings, readPart(paceShape).day_num_per_year)
    return { house_system, calc_method, key_name, direction_method, age_range, list }
  },

  '/Astro/Circumambulations': ({ readPart }) => {
    const settings = readPart(circumambulationsShape)
    const natal = natalAt(readPart(birthShape), readPart(placeShape), readPart(pointsShape))
    return {
      key_type: settings.key_type,
      age_range: settings.age_range,
      list: circumambulations(natal, settings, readPart(paceShape).day_num_per_year),
      ascensional_table: risingTimes(natal.sphere, natal.ayanamsa).map((rising_times) => ({ rising_times }))
    }
  },

  '/Astro/PdItem': ({ readPart }) => {
    const { planet1, planet2, type, is_term, title } = readPart(readingShape)
    return { list: is_term ? termReading(title, planet1, planet2) : meetingReading(title, planet1, planet2, type) }
  }
}
