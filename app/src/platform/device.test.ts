import { expect, test, vi } from 'vitest'
import { chooseSimulatedDevice, deviceInfo, deviceLocale } from './device'

test.each([
  ['zh-Hans-HK', 'zh-Hans'],
  ['zh-Hant-CN', 'zh-Hant'],
  ['zh-HK', 'zh-Hant'],
  ['zh-TW', 'zh-Hant'],
  ['zh-SG', 'zh-Hans'],
  ['zh', 'zh-Hans'],
  ['en-US', 'en-US']
])('a device in %s speaks %s', (language, locale) => {
  vi.spyOn(navigator, 'language', 'get').mockReturnValue(language)
  expect(deviceLocale()).toBe(locale)
})

test('a simulated phone is chosen by an address that then forgets it', () => {
  history.replaceState({ pages: [] }, '', '/pagesA/luck/luck?day=1&device=ipad')
  chooseSimulatedDevice()
  expect(deviceInfo().type).toBe('tablet')
  expect([location.pathname + location.search, history.state]).toEqual(['/pagesA/luck/luck?day=1', { pages: [] }])
  chooseSimulatedDevice()
  expect(deviceInfo().type).toBe('tablet')
  chooseSimulatedDevice('?device=browser')
  expect(deviceInfo().type).toBe('pc')
})
