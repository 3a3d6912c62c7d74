import { expect, test } from 'vitest'
import { aspectsBetween, aspectsWithin } from './aspects'
import { pointTypes, type Point } from './sky'

const point = (name: string, lng: number, speed = 0, type: Point['type'] = pointTypes.personal): Point => ({
  name,
  lng,
  speed,
  pace: speed,
  type,
  lat: 0,
  isOwn: false,
  info: ''
})
const settings = {
  aspect_calc_type: 1,
  orbs: [7, 6, 6, 6, 6, 3, 3, 3, 3, 3],
  orbs_light: {},
  points_aspect: [],
  customs_aspect: []
}

test.each([
  [0, 7, 1],
  [0, 7.1, undefined],
  [355, 1, 1],
  [10, 190, 2],
  [350, 176, 2],
  [10, 250, 3],
  [100, 16, 4],
  [100, 160, 5],
  [0, 33, 6],
  [0, 150, 7],
  [0, 45, 8],
  [0, 225, 9],
  [0, 72, 10],
  [0, 80, undefined]
])('points at %s° and %s° stand in aspect %s', (first, second, id) => {
  expect(aspectsWithin([point('Sun', first), point('Mars', second)], settings)[0]?.id).toBe(id)
})

test('a wide major aspect wins over a nearer minor one', () => {
  const wide = { ...settings, orbs: [12, 12, 12, 12, 12, 12, 12, 12, 12, 12] }
  expect(aspectsWithin([point('Sun', 0), point('Mars', 70)], wide)[0]?.id).toBe(5)
})

const light = { orbs: [], orbs_light: { Sun: 15, Moon: 12, Other: 5 } }
test.each([
  ['the mean of both lights', 'Sun', 0, 'Moon', 133.5, 2, 3],
  ['no further', 'Sun', 0, 'Moon', 106.4, 2, undefined],
  ['the common light of the others', 'Sun', 0, 'Chiron', 10, 2, 1],
  ['narrow minor aspects', 'Sun', 0, 'Moon', 34, 2, undefined],
  ['signs in trine', 'Sun', 1, 'Moon', 128, 3, 3],
  ['signs out of trine', 'Sun', 29, 'Moon', 151, 3, undefined],
  ['no conjunction over the border of signs', 'Sun', 29, 'Moon', 31, 3, undefined],
  ['no minor aspects between signs', 'Sun', 1, 'Moon', 31, 3, undefined]
])('by light: %s', (_, first, lng, second, otherLng, aspect_calc_type, id) => {
  const ring = [point(first, lng), point(second, otherLng)]
  expect(aspectsWithin(ring, { ...settings, ...light, aspect_calc_type })[0]?.id).toBe(id)
})

const [applying, separating] = [1, 2]
test.each([
  ['the Moon runs up to a trine', 117, 13, 0, 1, applying, 0.25, 0.75],
  ['and leaves it', 123, 13, 0, 1, separating, 0.75, 0.25],
  ['a planet turned back comes again to what it had passed', 123, -1, 0, 0, applying, 3, 9],
  ['both turned back, the faster one decides', 2, -1, 0, -0.5, applying, 10, 18],
  ['across the beginning of the zodiac', 359, 1, 2, 0, applying, 4, 10],
  ['at an opposition from either side', 178, 1, 0, 0, applying, 4, 8],
  ['past an opposition', 182, 1, 0, 0, separating, 8, 4],
  ['on the other side of the zodiac', 242, 1, 0, 0, separating, 8, 4],
  ['points that stand still neither come nor go', 123, 0, 0, 0, 0, 0, 0]
])('%s', (_, lng, speed, otherLng, otherSpeed, direction, passed, left) => {
  const [aspect] = aspectsWithin([point('Moon', lng, speed), point('Mars', otherLng, otherSpeed)], settings)
  expect(aspect).toMatchObject({ direction, passed: expect.closeTo(passed, 6), left: expect.closeTo(left, 6) })
})

test('the earlier sign looks from the right; conjunction and opposition know no side', () => {
  const ring = [point('Sun', 350), point('Mars', 80), point('Saturn', 170), point('Venus', 351)]
  const sides = aspectsWithin(ring, settings).map(({ first, second, overcoming }) => [
    `${first.name} ${second.name}`,
    overcoming
  ])
  expect(Object.fromEntries(sides)).toEqual({
    'Sun Mars': 1,
    'Sun Saturn': 0,
    'Sun Venus': 0,
    'Mars Saturn': 1,
    'Mars Venus': 2,
    'Saturn Venus': 0
  })
})

test('opposite ends of an axis and arabic points that nobody chose make no aspects', () => {
  const lot = (name: string) => point(name, 0, 0, pointTypes.arabic)
  const ring = [point('Asc', 0), point('Des', 180), lot('Fortune'), lot('LovePoint'), lot('FaithPoint'), lot('我的点')]
  const pairs = aspectsWithin(ring, {
    ...settings,
    points_aspect: ['FaithPoint'],
    customs_aspect: ['我的点', '爱情点']
  })
  expect(pairs).toHaveLength(14)
  const few = aspectsWithin(ring, settings).map(({ first, second }) => `${first.name} ${second.name}`)
  expect(few).toEqual(['Asc Fortune', 'Des Fortune'])
})

test.each([
  ['outside', 1, 0, applying, 7],
  ['inside', 0, 1, separating, 5]
])(
  'between two rings the birth stands still, and what moves %s tells the direction',
  (_, outer, inner, direction, left) => {
    const [aspect] = aspectsBetween([point('Sun', 89, outer)], [point('Mercury', 0, inner)], settings)
    expect(aspect).toMatchObject({ direction, first: { name: 'Sun' }, left: expect.closeTo(left, 6) })
  }
)
