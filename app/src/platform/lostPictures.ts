const lost = new Set<HTMLImageElement>()

const follow = (event: 'error' | 'load', change: (picture: HTMLImageElement) => void) => {
  const hear = ({ target }: Event) => {
    if (target instanceof HTMLImageElement) change(target)
  }
  document.addEventListener(event, hear, true)
}

/** The place of a picture that did not come stays empty: iPhones would draw a mark of their own there. */
export function hideLostPictures() {
  follow('error', (picture) => {
    lost.add(picture)
    picture.style.visibility = 'hidden'
  })
  follow('load', (picture) => {
    if (lost.delete(picture)) picture.style.visibility = ''
  })
}

/** Browsers never do so by themselves, and iPhones only for an address that was taken away. */
export function fetchLostPictures() {
  for (const picture of lost) {
    const address = picture.getAttribute('src') ?? ''
    picture.removeAttribute('src')
    if (picture.isConnected) picture.setAttribute('src', address)
    else lost.delete(picture)
  }
}
