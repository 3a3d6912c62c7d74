import * as v from 'valibot'
import type { LifeNumberApi } from '@korvani/contract'
import { optionShape } from '../../chinese/request'
import type { Answers } from '../../core/answers'
import { date, flag, time, zone } from '../../core/checks'
import { positions } from '../../sky/ephemeris'
import { julianDay } from '../../sky/moment'
import { lifeNumbers } from './numbers'
import { lifeNumberReading } from './reading'

const shape = v.object({
  date,
  time,
  summer: flag,
  birth_zone: zone,
  transit_date: date,
  talent_number_type: optionShape(3)
})

export const lifeNumberAnswers: Answers<LifeNumberApi> = {
  '/LifeNumber/LifeNumber': ({ readPart }) => {
    const { date, birth_zone, transit_date, talent_number_type, ...born } = readPart(shape)
    const sun = positions(julianDay({ ...born, date, zone: birth_zone }), ['Sun']).Sun.lng
    const sign = Math.floor(sun / 30) + 1
    return lifeNumberReading(date, lifeNumbers(date, sign, transit_date, talent_number_type))
  }
}
