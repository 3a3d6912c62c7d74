/** The faint tick of a wheel under the finger, on phones that let a page give one. */
export function tick() {
  if ('vibrate' in navigator) navigator.vibrate(4)
}

/** One short knock in the hand. */
export function tapFeedback() {
  if ('vibrate' in navigator) navigator.vibrate(15)
}
