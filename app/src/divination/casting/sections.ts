import { openPage } from '@/platform/pages'
import {
  inRecord,
  positionIn,
  type PickerRow,
  type Setting,
  type SettingRow,
  type SettingSection
} from '@/ui/settings/settings'
import * as options from '../options'
import type { Option } from '../options'
import type { CastKind, Wishes } from './cast'

/** What can be chosen for a method, beside its moment. */
export const sectionsOf = (kind: CastKind, wishes: Wishes): SettingSection[] => {
  const [first, ...more] = sections[kind](wishes)
  const [way, ...rows] = first?.rows ?? []
  const help = () => openPage(`/pagesC/about-any/about-any?${helpOf[kind]}`)
  return [{ ...first, rows: way ? [{ ...way, tips: help } as SettingRow, ...rows] : [] }, ...more]
}

const helpOf: Readonly<Record<CastKind, string>> = {
  4: 'aboutName=chinese-divination-gua',
  5: 'aboutName=chinese-divination-liuyao',
  6: 'aboutName=chinese-divination-meihua',
  7: 'aboutName=chinese-divination-liuren',
  8: 'aboutName=chinese-divination-qimen',
  9: 'aboutName=chinese-divination-taiyi'
}

const sections: Readonly<Record<CastKind, (wishes: Wishes) => SettingSection[]>> = {
  4: ({ 4: wish }) => [
    {
      rows: [
        choice('选卦方式', options.guaTypeArr, inRecord(wish, 'type')),
        { ...choice('卦数', options.gua64Arr, inRecord(wish, 'num')), shown: () => wish.type === 1 }
      ]
    }
  ],

  5: (wishes) => {
    const wish = wishes[5]
    return [
      {
        rows: [
          choice(
            '起盘方式',
            options.liuyaoTypeArr,
            telling(inRecord(wish, 'type'), (type) => type === 4 && (wishes.tossed = 0))
          ),
          ...lineRows(wish, options.yaoTypeArr2),
          ...numberRows(wish, 5)
        ]
      }
    ]
  },

  6: ({ 6: wish }) => [
    {
      rows: [
        choice('起盘方式', options.meihuaTypeArr, inRecord(wish, 'type')),
        ...lineRows(wish, options.yaoTypeArr),
        { ...choice('动爻', options.meihuaDongyaoArr, inRecord(wish, 'dongyao')), shown: () => wish.type === 2 },
        ...numberRows(wish, 4)
      ]
    }
  ],

  7: ({ 7: wish }) => [
    {
      rows: [
        choice(
          '起课方式',
          options.liurenTypeArr,
          telling(inRecord(wish, 'type'), (type) => (wish.hour_zhi = type === 2 ? 0 : -1))
        ),
        { ...choice('活时选取', options.hourArr, inRecord(wish, 'hour_zhi')), shown: () => wish.type === 2 }
      ]
    },
    {
      rows: [
        choice('月将选取', options.yuejiangArr, inRecord(wish, 'yue_jiang')),
        choice('贵人选取', options.guiRenTypeArr, inRecord(wish, 'gui_ren_type'))
      ]
    }
  ],

  8: ({ 8: wish }) => {
    const isOwnBoard = () => wish.ju_type === -1
    const { get, set } = inRecord(wish, 'type')
    const kind = {
      get,
      set(type: number) {
        if (type !== wish.type) wish.ju_type = 0
        set(type)
      }
    }
    return [
      { rows: [choice('起课方式', options.qimenTypeArr, kind)] },
      {
        rows: [
          choice('排盘方式', options.qimenPanTypeArr, inRecord(wish, 'pan_type')),
          choice('定局方式', options.qimenJuTypeArrs[wish.type] ?? [], inRecord(wish, 'ju_type')),
          { ...choice('自选遁', options.dunTypes, inRecord(wish, 'dun_type')), shown: isOwnBoard },
          { ...choice('自选局数', options.qimenJuNumArr, inRecord(wish, 'ju_num')), shown: isOwnBoard },
          choice('寄宫方式', options.qimenJiTypeArr, inRecord(wish, 'ji_type')),
          choice('暗干方式', options.qimenAnganTypeArr, inRecord(wish, 'angan_type'))
        ]
      }
    ]
  },

  9: ({ 9: wish }) => {
    const [byTime, byNumber] = [() => wish.type === 0, () => wish.type === 1]
    return [
      { rows: [choice('起课方式', options.taiyiTypeArr, inRecord(wish, 'type'))] },
      {
        rows: [
          { ...choice('时间选择', options.taiyiCalcTypeArr, inRecord(wish, 'calc_type')), shown: byTime },
          { ...choice('积数算法', options.taiyiAccumTypeArr, inRecord(wish, 'accum_type')), shown: byTime },
          { label: '填写积数', digits: 15, setting: inRecord(wish, 'number'), shown: byNumber },
          { ...choice('选择阴阳遁', options.dunTypes, inRecord(wish, 'dun_type')), shown: byNumber }
        ]
      }
    ]
  }
}

/** The setting keeps an id, the picker a position. */
const choice = (label: string, from: readonly Option[], setting: Setting<number>): PickerRow => ({
  label,
  options: from.map(({ str }) => str),
  setting: positionIn(
    from.map(({ id }) => id),
    setting
  )
})

const telling = <Value>({ get, set }: Setting<Value>, tell: (value: Value) => unknown): Setting<Value> => ({
  get,
  set(value) {
    set(value)
    tell(value)
  }
})

/** Six lines that are set by hand. */
const lineRows = (wish: { type: number; yaos: number[] }, values: readonly Option[]) =>
  options.yaoArr.map((name, line) => ({
    ...choice(name, values, {
      get: () => wish.yaos[line] ?? 0,
      set: (value) => (wish.yaos = wish.yaos.map((yao, index) => (index === line ? value : yao)))
    }),
    shown: () => wish.type === 2
  }))

/** How lines follow from the moment, and from a number. */
const numberRows = (wish: Wishes[5] | Wishes[6], numberType: number): SettingRow[] => {
  const byNumber = () => wish.type === numberType
  return [
    { ...choice('时间算法', options.castDateTypes, inRecord(wish, 'date_type')), shown: () => wish.type === 3 },
    { ...choice('数字算法', options.castNumberTypes, inRecord(wish, 'number_type')), shown: byNumber },
    { label: '填写数字', digits: wish.number_type, setting: inRecord(wish, 'number'), shown: byNumber },
    { label: '动爻加时辰', setting: inRecord(wish, 'number_dong_yao'), shown: byNumber }
  ]
}
