import type { useHumanDesign } from '../store'

type Settings = ReturnType<typeof useHumanDesign>['humanDesignSettings']

/** What an older version has stored may lack the last two. */
export const wholeSettings = (stored: Partial<Settings>): Settings => ({
  flag: 0,
  guaType: 0,
  ayanamsa: 1,
  nodeTrue: true,
  ...stored
})

/** By id. */
export const ayanamsas = [
  'FaganBradley',
  'Lahiri默认',
  'Deluce',
  'Raman',
  'Ushashashi',
  'Krishnamurti',
  'DjwhalKhul',
  'Yukteshwar',
  'JNBhasin'
]
