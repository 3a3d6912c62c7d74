import { expect, test } from 'vitest'
import type { HumanDesignBody, HumanDesignPoints, HumanDesignReply } from '@korvani/contract'
import { clockTime, julianDay } from '../../sky/moment'
import { startTestBackend } from '../../test/backend'
import { designMoment } from './points'
import cases from './testCases.json'

const { ask } = await startTestBackend()
const usual = { time: '12:00', summer: 0, birth_zone: -8, sex: 1, flag: 0, ayanamsa: 1, node_true: true, gua_type: 0 }
const chartOf = async (body: Partial<HumanDesignBody> & { date: string }) =>
  (await ask('/HumanDesign/HumanDesign', { ...usual, ...body })).data

const names: Record<string, string> = {
  reflector: '反映者',
  manifesting_generator: '显示生产者',
  generator: '生产者',
  manifestor: '显示者',
  projector: '投射者',
  lunar: '月亮',
  emotional: '情绪',
  sacral: '荐骨',
  splenic: '直觉',
  self_projected: '自我投射',
  right: '右角度交叉',
  left: '左角度交叉'
}
const centres = ['head', 'ajna', 'throat', 'g', 'heart', 'spleen', 'solar', 'sacral', 'root']
const definitions = ['无', '一分人', '二分人', '三分人', '四分人']

const points = (found: HumanDesignPoints) =>
  Object.values(found)
    .map(({ gate, yao }) => `${gate}.${yao}`)
    .join(' ')
const told = ({ overview, ...reply }: HumanDesignReply) => ({
  personality: points(reply.personality_planets),
  design: points(reply.design_planets),
  gates: reply.gates.map(({ number }) => number).join(' '),
  channels: reply.channels.map(({ gates }) => gates.join('-')).join(' '),
  defined_centers: centres.filter((_, index) => reply.energy_centers[index]?.is_defined).join(' '),
  type: overview.type.title,
  inner_authority: overview.inner_authority.title,
  definition: definitions.indexOf(overview.definition.title),
  role: overview.role.title,
  cross: `${overview.incarnation_cross.title} ${overview.incarnation_cross.brief}`
})

test.each(cases)('$in.date $in.time is a $out.type', async ({ in: input, out }) => {
  const { utc, design_utc, ...expected } = out
  const [angle = '', gates] = out.cross.split(' ')
  expect(told(await chartOf(input))).toEqual({
    ...expected,
    type: names[out.type],
    inner_authority: names[out.inner_authority],
    cross: `${names[angle]} ${gates}`
  })

  const [date = '', time = ''] = utc.slice(0, 16).split('T')
  const design = designMoment(julianDay({ date, time, zone: 0 }))
  const [nearest, before] = [design + 0.5 / 1440, design].map((moment) => clockTime(moment, 0).slice(0, 16))
  expect([nearest, before]).toContain(design_utc.slice(0, 16).replace('T', ' '))
})

test('everything that a chart can be is told', async () => {
  const seen = new Set<string>()
  for (let day = 0; day < 200; day++) {
    const date = clockTime(2440000 + 37.3 * day, 0).slice(0, 10)
    const { overview, gates, channels, energy_centers } = await chartOf({ date, gua_type: day % 2 })
    const texts = Object.values(overview).flatMap(({ title, brief, desc }) => [title, brief, desc])
    const listed = [...gates, ...channels].flatMap(({ alias, desc }) => [alias, desc])
    expect([...texts, ...listed, ...energy_centers.map(({ desc }) => desc)].filter((text) => !text)).toEqual([])
    expect(overview.incarnation_cross.desc).not.toMatch(/\{|“”/)
    seen.add(overview.type.title).add(overview.role.title)
  }
  expect(seen.size).toBeGreaterThan(12)
})
