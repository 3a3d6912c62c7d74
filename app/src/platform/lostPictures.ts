const lost = new Set<HTMLImageElement>()

/** The place of a picture that did not come stays empty: iPhones would draw a mark of their own there. */
export function hideLostPictures() {
  document.addEventListener('error', ({ target }) => target instanceof HTMLImageElement && hide(target), true)
}

function hide(picture: HTMLImageElement) {
  if (lost.has(picture)) return
  lost.add(picture)
  picture.style.visibility = 'hidden'
  const show = () => {
    lost.delete(picture)
    picture.style.visibility = ''
  }
  // Only the picture itself hears of it where another tab has taken its place meanwhile.
  picture.addEventListener('load', show, { once: true })
}

/** Browsers never do so by themselves, and iPhones only for an address that was taken away. */
export function fetchLostPictures() {
  for (const picture of lost) {
    const address = picture.getAttribute('src') ?? ''
    picture.removeAttribute('src')
    picture.setAttribute('src', address)
    if (!picture.isConnected) lost.delete(picture)
  }
}
