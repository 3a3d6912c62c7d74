import { watch, watchEffect } from 'vue'
import { onSystemTheme, systemTheme, type Theme } from '@/platform/device'
import { topPage } from '@/platform/pages'
import { useTheme } from '@/store/app'

/** Ground of the title bar; the style sheet knows it as --bar. */
const barGround: Record<Theme, string> = { light: '#FFFFFF', dark: '#2B2B2B' }

let stop: () => void = () => undefined

/** Shows the chosen theme and follows the choice, and with "auto" the system. */
export function setupTheme() {
  stop()
  const store = useTheme()
  const follow = () => {
    applyTheme(store.themeType in barGround ? (store.themeType as Theme) : systemTheme())
  }
  const stops = [
    onSystemTheme(follow),
    watch(() => store.themeType, follow, { immediate: true }),
    watchEffect(colourFrame, { flush: 'sync' })
  ]
  stop = () => {
    for (const end of stops) end()
  }
}

export function applyTheme(theme: Theme) {
  const { classList, style } = document.documentElement
  useTheme().setTheme(theme)
  classList.toggle('dark', theme === 'dark')
  classList.toggle('light', theme === 'light')
  style.colorScheme = theme
}

/** The frame that the browser draws around the app takes the colour of the title bar under it. */
function colourFrame() {
  const page = topPage.value
  const colour = page?.barGround ?? page?.window.barGround ?? barGround[useTheme().theme]
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', colour)
}
