/** The faint tick of a wheel under the finger, on phones that let a page give one. */
export function tick() {
  if ('vibrate' in navigator) navigator.vibrate(4)
}
