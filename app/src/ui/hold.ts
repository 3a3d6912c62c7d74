import type { Directive } from 'vue'

const patience = 500
/** A finger never rests quite still. */
const slack = 10

/** Calls while a finger rests on the element; that touch is no tap then. Not every phone tells of this by itself. */
export const vHold: Directive<HTMLElement, () => unknown> = {
  mounted(element, { value: call }) {
    let timer: ReturnType<typeof setTimeout> | undefined
    let from = { x: 0, y: 0 }
    let held = false
    const end = () => clearTimeout(timer)

    element.addEventListener('pointerdown', ({ x, y, button }) => {
      end()
      held = false
      from = { x, y }
      if (button !== 0) return
      timer = setTimeout(() => {
        held = true
        call()
      }, patience)
    })
    element.addEventListener('pointermove', ({ x, y }) => {
      if (Math.hypot(x - from.x, y - from.y) > slack) end()
    })
    for (const name of ['pointerup', 'pointercancel', 'pointerleave']) element.addEventListener(name, end)
    element.addEventListener('contextmenu', (event) => event.preventDefault())
    element.addEventListener('click', (event) => held && event.stopImmediatePropagation(), { capture: true })
  }
}
