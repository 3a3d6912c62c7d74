import type { LuckIndexes } from '@korvani/contract'
import type { Planet } from '../sky/ephemeris'
import type { Point } from './transits'

// Keywords from which readings are put together. They name no day, month or year, so they serve all of them.

export type Area = Exclude<keyof LuckIndexes, 'total'>

/** From hard to easy; `levelOf` chooses. */
export type Levels = [hard: string, slow: string, good: string, best: string]

/** What each planet does with a field of life, written after the field's name. */
export const planetWords: Record<
  Planet,
  { name: string; easy: string; easyTitle: string; hard: string; hardTitle: string }
> = {
  Sun: {
    name: '太阳',
    easyTitle: '光芒在身',
    easy: '会得到注意，适合主动站到前面',
    hardTitle: '锋芒太露',
    hard: '容易引起好胜心，不必急着证明自己'
  },
  Moon: {
    name: '月亮',
    easyTitle: '心安自在',
    easy: '顺着感觉走就好，身边的人也愿意体谅你',
    hardTitle: '情绪涨潮',
    hard: '容易被心情左右，决定可以放一放再做'
  },
  Mercury: {
    name: '水星',
    easyTitle: '话说得通',
    easy: '思路清楚，该谈的话说得出，也听得进',
    hardTitle: '话赶话',
    hard: '容易出现误会，约定和数字多核对一遍'
  },
  Venus: {
    name: '金星',
    easyTitle: '招人喜欢',
    easy: '会得到温柔的回应，适合表达心意',
    hardTitle: '贪图舒服',
    hard: '容易图一时舒服，不必太迁就，也别太挑剔'
  },
  Mars: {
    name: '火星',
    easyTitle: '说做就做',
    easy: '干劲十足，想做的事可以立刻动手',
    hardTitle: '一点就着',
    hard: '火气偏大，先慢下来，避免正面冲撞'
  },
  Jupiter: {
    name: '木星',
    easyTitle: '好事加码',
    easy: '机会和善意增多，可以把目标放大一点',
    hardTitle: '想得太满',
    hard: '容易估计过高，答应之前先算一算'
  },
  Saturn: {
    name: '土星',
    easyTitle: '脚踏实地',
    easy: '稳定可靠，付出的努力会留下结果',
    hardTitle: '肩上有担',
    hard: '压力较大，先做最要紧的一件，其余慢慢来'
  },
  Uranus: {
    name: '天王星',
    easyTitle: '灵光一现',
    easy: '会有意外的灵感，不妨换个新做法',
    hardTitle: '突然变卦',
    hard: '变动较多，计划里留些余地'
  },
  Neptune: {
    name: '海王星',
    easyTitle: '心有灵犀',
    easy: '直觉敏锐，适合想象、创作和体谅别人',
    hardTitle: '雾里看花',
    hard: '容易看不清，听来的消息请再确认'
  },
  Pluto: {
    name: '冥王星',
    easyTitle: '直指核心',
    easy: '专注而有力量，能把问题谈到根本',
    hardTitle: '钻牛角尖',
    hard: '容易执着，越用力越紧，不必强求结果'
  }
}

/** The field of life that each point of a birth chart stands for, and the gifts of the day when it is helped. */
export const pointWords: Record<
  Point,
  { name: string; field: string; colours: [string, string, string]; number: number }
> = {
  Sun: { name: '太阳', field: '自我目标', colours: ['金色', '橙色', '明黄'], number: 1 },
  Moon: { name: '月亮', field: '情绪和家庭', colours: ['银白', '米色', '珍珠灰'], number: 2 },
  Mercury: { name: '水星', field: '思考和沟通', colours: ['浅绿', '柠檬黄', '天蓝'], number: 5 },
  Venus: { name: '金星', field: '感情和喜好', colours: ['粉色', '薄荷绿', '玫瑰红'], number: 6 },
  Mars: { name: '火星', field: '行动力', colours: ['红色', '砖红', '火焰橙'], number: 9 },
  Jupiter: { name: '木星', field: '机会和眼界', colours: ['宝蓝', '紫色', '翠绿'], number: 3 },
  Saturn: { name: '土星', field: '责任和耐心', colours: ['黑色', '深灰', '咖啡色'], number: 8 },
  Uranus: { name: '天王星', field: '独立和变化', colours: ['电光蓝', '青色', '亮银'], number: 4 },
  Neptune: { name: '海王星', field: '直觉和想象', colours: ['海蓝', '淡紫', '湖绿'], number: 7 },
  Pluto: { name: '冥王星', field: '内心的执念', colours: ['酒红', '墨绿', '暗紫'], number: 10 },
  Asc: { name: '上升', field: '形象和状态', colours: ['白色', '杏色', '浅蓝'], number: 11 },
  Mc: { name: '中天', field: '事业和名声', colours: ['藏青', '炭灰', '驼色'], number: 12 }
}

interface MoonSign {
  name: string
  mood: string
  clothes: string
}

/** The Moon's mood and what to wear in it, by sign from Aries. */
export const moonSigns: [MoonSign, ...MoonSign[]] = [
  { name: '白羊座', mood: '心里想到什么就想马上去做', clothes: '运动外套' },
  { name: '金牛座', mood: '安稳和好吃的东西最能安慰人', clothes: '针织衫' },
  { name: '双子座', mood: '好奇心强，适合聊天和走动', clothes: '条纹衬衫' },
  { name: '巨蟹座', mood: '格外念家，也格外敏感', clothes: '宽松毛衣' },
  { name: '狮子座', mood: '希望被看见，也愿意为别人鼓掌', clothes: '亮面夹克' },
  { name: '处女座', mood: '把小事理顺，心就静了', clothes: '修身衬衫' },
  { name: '天秤座', mood: '看重和气，适合约人见面', clothes: '丝巾' },
  { name: '天蝎座', mood: '感受很深，适合把话说透', clothes: '短靴' },
  { name: '射手座', mood: '心往外跑，适合出门和学新东西', clothes: '牛仔外套' },
  { name: '摩羯座', mood: '务实冷静，做完一件是一件', clothes: '西装外套' },
  { name: '水瓶座', mood: '想要一点空间，点子也多', clothes: '印花T恤' },
  { name: '双鱼座', mood: '心软，容易被音乐和故事打动', clothes: '宽松长衫' }
]

/** Eighths of the circle from the ascendant, which lies in the east. */
export const directions: [string, ...string[]] = ['正东', '东北', '正北', '西北', '正西', '西南', '正南', '东南']

export const totalWords: Levels = [
  '整体节奏偏紧，少做决定、多留余地，平安度过就是赢',
  '整体平稳中有些小阻力，把期待放低一点，反而轻松',
  '整体顺畅，按自己的步子走，事情大多会有回应',
  '整体状态很好，想做的事可以大胆往前推一步'
]

export const areaWords: Record<Area, Levels> = {
  love: ['多一点耐心，少一点猜测', '平淡中见真心', '适合靠近喜欢的人', '心意容易被接住'],
  career: ['守住手上的事，暂时不争', '按部就班，稳住节奏', '努力会被看见', '适合争取机会、承担重任'],
  wealth: ['看紧钱包，大额支出先缓一缓', '收支平衡，不宜冒险', '小有进账，适合打理账目', '财路打开，付出能换来回报'],
  health: ['身体容易疲惫，早点休息', '体力一般，别熬夜', '精神不错，适合活动筋骨', '精力充沛，适合运动'],
  study: ['不易专心，先复习旧的内容', '进度稍慢，一次只学一样', '思路清楚，适合读书和整理', '领悟力强，适合攻克难点'],
  socialization: [
    '话说三分，避免口舌',
    '人多的场合量力而行',
    '人缘不错，适合见见老朋友',
    '谈得来的人多，适合结识新朋友'
  ]
}
