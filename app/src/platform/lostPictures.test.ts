import { expect, test } from 'vitest'
import { fetchLostPictures, hideLostPictures } from './lostPictures'

test.each([
  ['in sight', true],
  ['behind another tab', false]
])('a lost picture %s comes when the network is back', (_, isInSight) => {
  hideLostPictures()
  const picture = Object.assign(new Image(), { src: '/seal.png' })
  document.body.append(picture)
  picture.dispatchEvent(new Event('error'))
  expect(picture.style.visibility).toBe('hidden')
  if (!isInSight) picture.remove()
  fetchLostPictures()
  expect(picture.getAttribute('src')).toBe('/seal.png')
  picture.dispatchEvent(new Event('load'))
  expect(picture.style.visibility).toBe('')
})
