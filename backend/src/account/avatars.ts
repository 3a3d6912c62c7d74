import * as v from 'valibot'

/** Drawings for those who show no picture of their own; new accounts begin with one of them. */
export const avatars = [
  'boat',
  'planet',
  'mountain',
  'whale',
  'lighthouse',
  'balloon',
  'cat',
  'comet',
  'cactus',
  'lantern',
  'eclipse',
  'flower'
].map((name) => `/static/app/avatars/${name}.svg`)

/** No other address is kept: whoever saw the picture would call its host, which learns who looks at whom. */
export const ownAvatar = v.fallback(v.picklist(avatars), '/static/app/avatars/boat.svg')
