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
