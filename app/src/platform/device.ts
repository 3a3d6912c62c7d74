import { readStored, writeStored } from './storage'

/** What the device tells about itself. A browser knows no brand, build channel or app stores. */
export interface DeviceInfo {
  type: 'phone' | 'tablet' | 'pc'
  system: 'ios' | 'android' | 'web'
  brand: string
  channel: string
}

const browser: DeviceInfo = { type: 'pc', system: 'web', brand: '', channel: '' }

/**
 * Devices that developers and tests can pretend to hold, to walk the roads that only a phone has. Chosen
 * once with the address parameter `device`, kept until another is chosen; `device=browser` ends it.
 */
const simulated: Record<string, DeviceInfo> = {
  iphone: { type: 'phone', system: 'ios', brand: 'apple', channel: 'appstore' },
  ipad: { type: 'tablet', system: 'ios', brand: 'apple', channel: 'appstore' },
  xiaomi: { type: 'phone', system: 'android', brand: 'xiaomi', channel: 'xiaomi' },
  huawei: { type: 'phone', system: 'android', brand: 'huawei', channel: 'huawei' },
  vivo: { type: 'phone', system: 'android', brand: 'vivo', channel: 'vivo' }
}
const choiceKey = 'simulatedDevice'

export function chooseSimulatedDevice(search = location.search) {
  const choice = new URLSearchParams(search).get('device')
  if (choice !== null) void writeStored(choiceKey, choice)
}

export const isSimulated = () => (readStored<string>(choiceKey) ?? '') in simulated

export const deviceInfo = (): DeviceInfo => simulated[readStored<string>(choiceKey) ?? ''] ?? browser

/** Chinese goes by its script, "zh-Hans" or "zh-Hant", wherever it is spoken. */
export function deviceLocale() {
  const locale = navigator.language
  if (!/^zh\b/i.test(locale)) return locale
  return /Hant|TW|HK|MO/i.test(locale) ? 'zh-Hant' : 'zh-Hans'
}

export const deviceTimeZone = () => Intl.DateTimeFormat().resolvedOptions().timeZone

/** What a simulated service was handed, newest last, for tests and developers to look at. */
export const handedToDevice: { service: string; payload: unknown }[] = []

/** Phones are held upright; a browser that cannot lock its screen stays free. */
export async function lockPortrait() {
  if (isSimulated()) handedToDevice.push({ service: 'orientation', payload: 'portrait-primary' })
  const orientation = screen.orientation as ScreenOrientation & { lock?: (to: string) => Promise<void> }
  await orientation.lock?.('portrait-primary').catch(() => undefined)
}

// Theme

const darkness = () => matchMedia('(prefers-color-scheme: dark)')
export type Theme = 'light' | 'dark'

export const systemTheme = (): Theme => (darkness().matches ? 'dark' : 'light')

export function onSystemTheme(listener: (theme: Theme) => void) {
  const query = darkness()
  const tell = () => listener(systemTheme())
  query.addEventListener('change', tell)
  return () => query.removeEventListener('change', tell)
}

// Network

export const isOnline = () => navigator.onLine

export function onNetwork(listener: (online: boolean) => void) {
  addEventListener('online', () => listener(true))
  addEventListener('offline', () => listener(false))
}

// Window

/** Tells the window's width in px, now and whenever it changes. */
export function followWindowWidth(listener: (width: number) => void) {
  const tell = () => listener(innerWidth)
  tell()
  addEventListener('resize', tell)
}

// Clipboard

export async function readClipboard(): Promise<string> {
  try {
    return await navigator.clipboard.readText()
  } catch {
    return ''
  }
}

export async function writeClipboard(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return false
  }
}
