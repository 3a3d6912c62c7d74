import type { LuckIndexes } from '@korvani/contract'
import { texts } from '../core/texts'
import type { Planet } from '../sky/ephemeris'
import type { Point, Transit } from './transits'

// What readings are put together from. Nothing here names a day, a month or a year, so it serves all of them.

const transitTexts =
  texts<Record<Planet, Record<Point, Record<'joined' | 'easy' | 'hard', string>>>>('western/transits')

export function transitText({ planet, point, aspect }: Transit) {
  const { joined, easy, hard } = transitTexts()[planet][point]
  return aspect === 1 ? joined : aspect === 3 || aspect === 5 ? easy : hard
}

export type Area = Exclude<keyof LuckIndexes, 'total'>

/** Each planet's name, and a heading for what it does: when it helps and when it strains. */
export const planetWords: Record<Planet, { name: string; easyTitle: string; hardTitle: string }> = {
  Sun: { name: '太阳', easyTitle: '光芒在身', hardTitle: '锋芒太露' },
  Moon: { name: '月亮', easyTitle: '心安自在', hardTitle: '情绪涨潮' },
  Mercury: { name: '水星', easyTitle: '话说得通', hardTitle: '话赶话' },
  Venus: { name: '金星', easyTitle: '招人喜欢', hardTitle: '贪图舒服' },
  Mars: { name: '火星', easyTitle: '说做就做', hardTitle: '一点就着' },
  Jupiter: { name: '木星', easyTitle: '好事加码', hardTitle: '想得太满' },
  Saturn: { name: '土星', easyTitle: '脚踏实地', hardTitle: '肩上有担' },
  Uranus: { name: '天王星', easyTitle: '灵光一现', hardTitle: '突然变卦' },
  Neptune: { name: '海王星', easyTitle: '心有灵犀', hardTitle: '雾里看花' },
  Pluto: { name: '冥王星', easyTitle: '直指核心', hardTitle: '钻牛角尖' }
}

/** The field of life that each point of a birth chart stands for, and the gifts of the day when it is helped. */
export const pointWords: Record<Point, { field: string; colours: [string, string, string]; number: number }> = {
  Sun: { field: '自我目标', colours: ['金色', '橙色', '明黄'], number: 1 },
  Moon: { field: '情绪和家庭', colours: ['银白', '米色', '珍珠灰'], number: 2 },
  Mercury: { field: '思考和沟通', colours: ['浅绿', '柠檬黄', '天蓝'], number: 5 },
  Venus: { field: '感情和喜好', colours: ['粉色', '薄荷绿', '玫瑰红'], number: 6 },
  Mars: { field: '行动力', colours: ['红色', '砖红', '火焰橙'], number: 9 },
  Jupiter: { field: '机会和眼界', colours: ['宝蓝', '紫色', '翠绿'], number: 3 },
  Saturn: { field: '责任和耐心', colours: ['黑色', '深灰', '咖啡色'], number: 8 },
  Asc: { field: '形象和状态', colours: ['白色', '杏色', '浅蓝'], number: 11 },
  Mc: { field: '事业和名声', colours: ['藏青', '炭灰', '驼色'], number: 12 }
}

interface MoonSign {
  name: string
  clothes: string
}

/** What to wear under the Moon, by sign from Aries. */
export const moonSigns: [MoonSign, ...MoonSign[]] = [
  { name: '白羊座', clothes: '运动外套' },
  { name: '金牛座', clothes: '针织衫' },
  { name: '双子座', clothes: '条纹衬衫' },
  { name: '巨蟹座', clothes: '宽松毛衣' },
  { name: '狮子座', clothes: '亮面夹克' },
  { name: '处女座', clothes: '修身衬衫' },
  { name: '天秤座', clothes: '丝巾' },
  { name: '天蝎座', clothes: '短靴' },
  { name: '射手座', clothes: '牛仔外套' },
  { name: '摩羯座', clothes: '西装外套' },
  { name: '水瓶座', clothes: '印花T恤' },
  { name: '双鱼座', clothes: '宽松长衫' }
]

/** Eighths of the circle from the ascendant, which lies in the east. */
export const directions: [string, ...string[]] = ['正东', '东北', '正北', '西北', '正西', '西南', '正南', '东南']
