import { ManulChangeSettings } from '@/core/changeSettings'
import { useChart } from '@/store/chart'
import type { ChartKind } from '@/store/chartSettingKinds'
import { useSettings, type Settings, type SettingsGroup } from '@/store/settings'
import { termTypeNameArr } from '@/wheel/classicalOptions'
import { returnChartInArr } from '@/wheel/options'

/** A setting that holds for every chart, and from the moment it is changed. */
export type GlobalRow = SwitchRow | PickRow

interface SwitchRow extends RowBase {
  /** With two labels, the first names the state of being on and the second that of being off. */
  label: string | readonly [string, string]
  setting: Setting<boolean>
}

interface PickRow extends RowBase {
  label: string
  /** The setting is a position in this list. */
  options: readonly string[]
  setting: Setting<number>
}

interface RowBase {
  tips?: { title: string; content: string }
  /** The charts on whose page the row stands; without them it is all. */
  kinds?: readonly ChartKind[]
}

interface Setting<Value> {
  get: () => Value
  set: (value: Value) => void
}

const inGroup = <Group extends SettingsGroup, Field extends keyof Settings[Group]>(
  method: Group,
  field: Field
): Setting<Settings[Group][Field]> => ({
  get: () => (useSettings()[method] as Settings[Group])[field],
  set: (value) => ManulChangeSettings({ method, obj: { [field]: value } as unknown as Partial<Settings[Group]> })
})

const returnKinds: ChartKind[] = ['solarReturn', 'lunarReturn', 'secondaryProgressionSolarReturn']

/** Whether a return is computed in the sidereal zodiac. These two stand beside the zodiac. */
export const precessionRows: readonly SwitchRow[] = [
  {
    label: '消除日返岁差',
    kinds: ['solarReturn', 'solarReturnCompare'],
    setting: inGroup('settingsReturnChart', 'useSiderealForSolarReturnChart')
  },
  {
    label: '消除月返岁差',
    kinds: ['lunarReturn', 'lunarReturnCompare'],
    setting: inGroup('settingsReturnChart', 'useSiderealForLunarReturnChart')
  }
]

export const globalGroups: readonly { label: string; rows: readonly GlobalRow[] }[] = [
  {
    label: '全局设置',
    rows: [
      {
        label: '恒星',
        tips: {
          title: '恒星',
          content:
            '采用通行恒星表中的全部恒星，并对斗宿六、天社一进行了优化。合相星体和容许度可以在下方调整。开启之后，将显示在单盘恒星圈、专业插件、参数页面。'
        },
        setting: inGroup('settingsClassicalCalcs', 'hasFixedStar')
      },
      {
        label: '时空中点、马克思盘',
        kinds: [
          'mid',
          'midTransit',
          'midSecondaryProgression',
          'midTertiaryProgression',
          'marks',
          'marksSecondaryProgression',
          'marksTertiaryProgression'
        ],
        options: ['平均值法', '最短距离法'],
        setting: inGroup('settingsBasicCalcs', 'midLngType')
      },
      {
        label: '行星弹框-全部相位',
        tips: {
          title: '提示',
          content:
            '关闭状态，仅显示上方打开的相位。开启状态，即使上方的相位设置为未开启，也会在点击行星后的弹框中显示全部的相位。'
        },
        setting: inGroup('settingsInterface', 'planetModalShowAllAspect')
      }
    ]
  },
  {
    label: '相位线',
    rows: [
      { label: ['虚实线', '粗细线'], setting: inGroup('settingsInterface', 'aspectLineSolid') },
      { label: ['全部隐藏', '按容许度'], setting: inGroup('settingsInterface', 'aspectLineHidden') },
      { label: '显示图标（仅单盘）', setting: inGroup('settingsInterface', 'aspectLineIcon') }
    ]
  },
  {
    label: '专业盘-星座显示',
    rows: [
      {
        label: ['星座区域', '宫头度数'],
        tips: { title: '提示', content: '开启后，专业盘型的星座也按经典盘一样显示。' },
        setting: {
          get: () => useChart().cChartClassicSign,
          set: (value: boolean) => useChart().setChartClassicSign(value, true)
        }
      },
      {
        label: ['有分隔线', '无分隔线'],
        setting: {
          get: () => useChart().cChartShowSignLine,
          set: (value: boolean) => useChart().setChartShowSignLine(value, true)
        }
      },
      {
        label: '行星颜色',
        options: ['按行星本色', '按星座颜色', '按顺逆颜色', '按界主星颜色'],
        setting: {
          get: () => useChart().cChartPlanetColorType,
          set: (value: number) => useChart().setChartPlanetColorType(value, true)
        }
      }
    ]
  },
  {
    label: '其他',
    rows: [
      {
        label: '专业参数插件',
        tips: {
          title: '专业参数插件',
          content: '开启后，将在星盘页面显示专业参数信息，用来辅助高频看盘的专业人士使用。不建议普通用户开启该功能。'
        },
        kinds: ['natal', 'datetime', 'solarReturn', 'lunarReturn', 'divisional12', 'divisional13'],
        setting: inGroup('settingsInterface', 'paramPlugInClassical')
      },
      {
        label: '本命微调插件（微调+备注）',
        kinds: ['natal', 'divisional12', 'divisional13', 'primaryDirection', 'circumambulation'],
        setting: inGroup('settingsInterface', 'birthAdjustable')
      },
      {
        label: '星盘展示界',
        tips: {
          title: '提示',
          content:
            '开启后，星盘外圈会显示界，同时，点击行星后的弹出框里也会显示界。古典插件、详细参数也根据切换后的界进行计算。当今主流使用埃及界，非专业者请不要切换。'
        },
        setting: inGroup('settingsInterface', 'showTerm')
      },
      {
        label: '界主星',
        options: termTypeNameArr.map(({ name }) => name),
        setting: inGroup('settingsTerm', 'termType')
      },
      {
        label: '返照双盘-内盘',
        tips: {
          title: '返照双盘-内盘',
          content: '返照类盘的双盘，可以切换内盘与外盘。本设置为全局设置，将同时影响日返盘、月返盘、次限日返盘等。'
        },
        kinds: returnKinds,
        options: returnChartInArr.map(({ name }) => name),
        setting: inGroup('settingsReturnChart', 'returnChartIn')
      },
      {
        label: '返照地点',
        kinds: returnKinds,
        options: ['现居地', '出生地'],
        setting: inGroup('settingsReturnChart', 'returnAddressType')
      }
    ]
  }
]
