import * as v from 'valibot'
import type { LifeNumberApi } from '@korvani/contract'
import { signOf } from '../../charts/zodiac'
import { birthTime, date, option } from '../../core/checks'
import type { Handlers } from '../../core/handlers'
import { positions } from '../../sky/ephemeris'
import { julianDay } from '../../sky/moment'
import { lifeNumbers } from './numbers'
import { lifeNumberReading } from './reading'

const shape = v.object({
  ...birthTime,
  transit_date: date,
  talent_number_type: option(3)
})

export const lifeNumberHandlers: Handlers<LifeNumberApi> = {
  '/LifeNumber/LifeNumber': ({ readPart }) => {
    const { date, birth_zone, transit_date, talent_number_type, ...born } = readPart(shape)
    const sun = positions(julianDay({ ...born, date, zone: birth_zone }), ['Sun']).Sun.lng
    return lifeNumberReading(date, lifeNumbers(date, signOf(sun), transit_date, talent_number_type))
  }
}
