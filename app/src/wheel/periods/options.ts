// What the settings of the period techniques offer; each keeps a position in its list.

/** Where the nodes stand in the firdaria of a night birth. */
export const fadaTypeArr = [
  { id: 0, name: '月交点在水星后' },
  { id: 1, name: '月交点在火星后' }
]
export const fadaCalcTypeArr = [
  { id: 0, name: '7主星均分' },
  { id: 1, name: '7主星按年限比例' },
  { id: 2, name: '9星按年限比例' }
]
export const fadaTableStyleTypeArr = [
  { id: 0, name: '二级表格' },
  { id: 1, name: '四层折叠' }
]
export const fadaDayNumberPerYearTypeArr = [
  { id: 0, name: '365.25天', num: 365.25 },
  { id: 1, name: '365天', num: 365 },
  { id: 2, name: '360天', num: 360 }
]

/** The days of a year in decennials and in zodiacal releasing. */
export const decennialDayNumberPerYearTypeArr = [
  { id: 0, name: '360天', num: 360 },
  { id: 1, name: '365.25天', num: 365.25 },
  { id: 2, name: '365天', num: 365 }
]
export const decennialTypeArr = [
  { id: 0, name: '迦勒底星序' },
  { id: 1, name: '黄道先后序' }
]
/** Where decennials begin. */
export const decennialCalcTypeArr = [
  '昼日夜月',
  '瓦伦斯生命主(整宫)',
  '时间主星1(整宫)',
  '时间主星2(整宫)',
  '太阳',
  '月亮',
  '水星',
  '金星',
  '火星',
  '木星',
  '土星'
].map((name, id) => ({ id, name }))
