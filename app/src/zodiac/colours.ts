import { nameInitial } from './initial'

const pointColours: ReadonlyMap<string, string> = new Map(
  Object.entries({
    '#f5627a': 'Sun Mars Jupiter Fortune SpiritPoint Asc Vertex EP Vp',
    '#628bf5': 'Moon Neptune Pluto NorthNode SouthNode Ic',
    '#3dcc91': 'Mercury Uranus Des',
    '#f5bc49': 'Venus Saturn Mc',
    '#d56df2': 'Chiron Ceres Pallas Juno Vesta',
    '#f56298': 'Pholus Eros Psyche Quaoar',
    '#318763': 'Lilith Ziqi Syzygy',
    '#55b7f2': 'Cupido Hades Zeus Kronos Apollon Admetos Vulcanus Poseidon'
  }).flatMap(([colour, keys]) => keys.split(' ').map((key): [string, string] => [key, colour]))
)

/** Points without a glyph share these by the letter that their name begins with. */
const wordColours = ['#318763', '#628bf5', '#55b7f2', '#d56df2', '#f56298', '#f5bc49', '#f58762', '#f5627a']
const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ#'

export const getPointColor = (name: string) =>
  pointColours.get(name) ?? wordColours[letters.indexOf(nameInitial(name)) % wordColours.length] ?? ''

/** By element: fire, earth, air, water. */
const signColours = ['#f5627a', '#f5bc49', '#3dcc91', '#55b7f2']

/** Signs count from 1 for Aries. Houses may take the colour of the sign of their number. */
export const getSignColor = (sign: number) => signColours[(sign - 1) % 4] ?? ''

const aspectColours = [
  '#f0693c',
  '#cd54f0',
  '#26bf7f',
  '#f03c5a',
  '#3c6ef0',
  '#f0aa24',
  '#3cacf0',
  '#87511e',
  '#9f313f',
  '#186243'
]

/** '' for the rare aspects from 11 on, which go without a colour. */
export const getAspectColor = (type: number) => aspectColours[type - 1] ?? ''

const statusColours = ['#f5627a', '#3dcc91', '#f58762', '#628bf5']

/** Of a dignity; '' for none. */
export const getStatusColor = (status: number) => statusColours[status - 1] ?? ''

/** The oldest phones cannot mix and show what makes the most of it. */
const canMix = typeof CSS === 'undefined' || CSS.supports('color', 'color-mix(in srgb, red, red)')

/** So many hundredths of a colour on its ground. */
export function mixed(colour: string, share: number, ground: string) {
  if (canMix) return `color-mix(in srgb, ${colour} ${share}%, ${ground})`
  return share < 40 ? ground : colour
}

/** The colour for small text on the theme's ground: a step nearer to that of all text, by day and by night. */
export const legible = (colour: string) => colour && mixed(colour, 60, 'var(--text)')
