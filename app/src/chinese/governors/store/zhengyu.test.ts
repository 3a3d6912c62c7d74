import { expect, test } from 'vitest'
import { readStored } from '@/platform/storage'
import { startWith } from '@/store/startWith'
import { useZhengyu } from './zhengyu'

test('a style that no longer exists gives way to the first; the other settings stay', async () => {
  await startWith({ zhengyuSettings: { chartStyle: 7, mingType: 2 } })
  expect(useZhengyu().chartStyleObj.name).toBe('淡粉色')
  expect(readStored('zhengyuSettings')).toMatchObject({ chartStyle: 0, mingType: 2, nextDayZiShi: true })
})

test('the colours follow the settings', async () => {
  await startWith({
    zhengyuchartStyleCustom: [{ name: '旧', bigLimit_color: '#123456', shensha_natal_color: '#654321' }]
  })
  const zhengyu = useZhengyu()
  zhengyu.setChartSetting({ ...zhengyu.zhengyuSettings, chartStyle: 5 })
  expect(zhengyu.chartStyleObj).toMatchObject({
    name: '旧',
    big_limit_color: '#123456',
    shensha_natal_color2: '#654321',
    core_bg_color: '#FFF7FA'
  })
})

test('108 shensha have a switch for each ring', async () => {
  await startWith()
  const { shenshaNatalMap, shenshaTransitMap } = useZhengyu().zhengyuSettings
  const shown = (map: Record<string, boolean>) => Object.values(map).filter(Boolean).length
  expect(Object.keys(shenshaNatalMap)).toEqual(Object.keys(shenshaTransitMap))
  expect([Object.keys(shenshaNatalMap).length, shown(shenshaNatalMap), shown(shenshaTransitMap)]).toEqual([108, 66, 37])
})
