import * as v from 'valibot'
import type { ResearchApi } from '@korvani/contract'
import { sign, text, wholeNumber } from '../../../core/checks'
import { Refusal, type Handlers } from '../../../core/handlers'
import { pageOf, pageShape } from '../../../core/paging'
import { chartsOf, meets } from './charts'
import { records } from './records'

export const researchHandlers: Handlers<ResearchApi> = {
  '/Analysis/List': ({ user, read }) => {
    user()
    const { search, source_type, rodden_rating, categories, birth_page_calc, conditions, ...page } = read(listShape)
    const words = search.trim().toLowerCase()
    const charts = conditions.length ? chartsOf(birth_page_calc) : undefined
    const found = records().filter(
      ({ record, person, source, paths }) =>
        (source_type === -1 || source === source_type) &&
        (!rodden_rating || record.rodden_rating === rodden_rating) &&
        `${person.name} ${person.latin}`.toLowerCase().includes(words) &&
        (!categories.length || paths.some((path) => categories.every((title, level) => path[level] === title))) &&
        conditions.every((condition) => meets(charts?.get(person), condition))
    )
    const { list, total } = pageOf(found, page)
    return { list: list.map(({ record }) => record), total }
  },

  '/Analysis/Get': ({ user, read }) => {
    user()
    const { id } = read(v.object({ id: wholeNumber }))
    const found = records().find(({ record }) => record.info.id === id)
    if (!found) throw new Refusal('没有找到这份研究档案')
    return found.record
  },

  '/Analysis/Total': ({ user }) => {
    user()
    return { total: records().length }
  }
}

const signOrAny = v.union([v.literal(0), sign])
const house = v.pipe(v.number(), v.integer(), v.minValue(1), v.maxValue(12))
const houseOrAny = v.union([v.literal(0), house])
const point = text(20)
const degrees = v.pipe(
  v.number('请输入度数'),
  v.minValue(-360, '度数差应在360度之内'),
  v.maxValue(360, '度数差应在360度之内')
)

const condition = v.variant('type', [
  v.object({ type: v.literal(0), planet_name: point, planet_sign: signOrAny, planet_house: houseOrAny }),
  v.object({ type: v.literal(1), planet_name: point, planet_name_to: point, lng_to: degrees, orb: degrees }),
  v.object({ type: v.literal(2), house, house_sign: sign }),
  v.object({ type: v.literal(3), host: house, host_name: point, host_sign: signOrAny, host_house: houseOrAny })
])

const listShape = v.object({
  ...pageShape,
  search: text(100),
  source_type: v.picklist([-1, 1, 2]),
  rodden_rating: text(5),
  categories: v.pipe(v.array(text(100)), v.maxLength(3)),
  birth_page_calc: v.object({ calc_type: v.picklist([0, 1, 2]), house_type: v.picklist([0, 1, 2, 3]) }),
  conditions: v.array(condition)
})
