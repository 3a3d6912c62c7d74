import type { DeveloperHandle } from '@/core/start/developer'

export interface DrawnChart {
  url: string
  /** Whose reply the chart is drawn from. */
  path: string
  /** What stands there once it is drawn. */
  drawn: string
  count: number
}

/**
 * How long the chart took each time that its page was opened. In the browser; the first times warm it up, and load the font
 * that a system without Chinese characters needs, since nothing is laid out quickly before.
 */
export async function drawCharts({ relaunch }: DeveloperHandle, { url, path, drawn, count }: DrawnChart) {
  const { fetch } = window
  let arrived = 0
  window.fetch = async (...sent) => {
    const reply = await fetch(...sent)
    if (!String(sent[0]).includes(path)) return reply
    const text = await reply.text()
    // By then the page around the wheel has been laid out.
    document.body.getBoundingClientRect()
    arrived = performance.now()
    return Object.assign(new Response(null, reply), {
      text() {
        return Promise.resolve(text)
      }
    })
  }
  const taken: number[] = []
  for (let time = -10; time < count; time++) {
    await relaunch('/pages/index/index')
    const wait = new Promise<number>((resolve) => {
      const observer = new MutationObserver(() => {
        const chart = document.querySelector(`[data-page="${url.slice(1).split('?')[0]}"] ${drawn}`)
        if (!chart) return
        chart.getBoundingClientRect()
        resolve(performance.now() - arrived)
        observer.disconnect()
      })
      observer.observe(document.body, { childList: true, subtree: true })
    })
    await relaunch(url)
    taken.push(await wait)
    if (time < 0) await document.fonts.ready
  }
  return taken.slice(10)
}
