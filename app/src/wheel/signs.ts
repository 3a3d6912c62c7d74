export interface Sign {
  /** Shown before 座. */
  name: string
  abbr: string
  /** Three letters that stand for the sign in Latin script. */
  icon: string
  /** Its modern rulers. */
  host: string[]
  /** Its traditional ruler. */
  classicHost: string
}

const signs: Sign[] = [
  { name: '白羊', abbr: '羊', icon: 'Ari', host: ['Mars'], classicHost: 'Mars' },
  { name: '金牛', abbr: '牛', icon: 'Tau', host: ['Venus'], classicHost: 'Venus' },
  { name: '双子', abbr: '双', icon: 'Gem', host: ['Mercury'], classicHost: 'Mercury' },
  { name: '巨蟹', abbr: '蟹', icon: 'Can', host: ['Moon'], classicHost: 'Moon' },
  { name: '狮子', abbr: '狮', icon: 'Leo', host: ['Sun'], classicHost: 'Sun' },
  { name: '处女', abbr: '处', icon: 'Vir', host: ['Mercury'], classicHost: 'Mercury' },
  { name: '天秤', abbr: '秤', icon: 'Lib', host: ['Venus'], classicHost: 'Venus' },
  { name: '天蝎', abbr: '蝎', icon: 'Sco', host: ['Pluto', 'Mars'], classicHost: 'Mars' },
  { name: '射手', abbr: '射', icon: 'Sag', host: ['Jupiter'], classicHost: 'Jupiter' },
  { name: '摩羯', abbr: '摩', icon: 'Cap', host: ['Saturn'], classicHost: 'Saturn' },
  { name: '水瓶', abbr: '瓶', icon: 'Aqu', host: ['Uranus', 'Saturn'], classicHost: 'Saturn' },
  { name: '双鱼', abbr: '鱼', icon: 'Pis', host: ['Neptune', 'Jupiter'], classicHost: 'Jupiter' }
]

/** By number, 1 Aries to 12 Pisces. */
export const constellationList: Readonly<Record<number, Sign>> = Object.fromEntries(
  signs.map((sign, index) => [index + 1, sign])
)

// These lists begin with Aries at 0.
export const constellationNames = signs.map(({ name }) => name)
export const constellationAbbrs = signs.map(({ abbr }) => abbr)
export const classicRulerBySign = signs.map(({ classicHost }) => classicHost)

/** By the `status` of a point. */
export const statusArr = [{ word: '' }, { word: '入庙' }, { word: '失势' }, { word: '擢升' }, { word: '落陷' }]

export const houseNames = [
  '命宫',
  '财帛宫',
  '兄弟宫',
  '田宅宫',
  '子女宫',
  '奴仆宫',
  '夫妻宫',
  '疾厄宫',
  '迁移宫',
  '官禄宫',
  '福德宫',
  '玄秘宫'
]
