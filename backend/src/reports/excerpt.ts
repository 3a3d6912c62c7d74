import type { ReportContent } from '@korvani/contract'

/** About what a screen shows. */
const longest = 500
/** Of each form in which a report is told, so that all of them together show less than a quarter of it. */
const share = 1 / 5

/** What is seen of a report before it is bought. Its form stays, so that pages can lay it out; later texts are empty. */
export function excerptOf({ report: { list, ...report }, ...own }: ReportContent): ReportContent {
  return { ...cut(own), report: { ...cut(report), ...(list && { list: cut(list, report.desc?.length) }) } }
}

/** `told`: what has been read before, if the form doesn't hold it itself. */
function cut<Part>(part: Part, told = 0): Part {
  let left = Math.max(0, Math.min(longest, Math.floor(lengthOf(part) * share)) - told)
  const beginning = (part: unknown): unknown => {
    if (typeof part === 'string') {
      const shown = part.slice(0, left)
      left -= shown.length
      return shown
    }
    if (Array.isArray(part)) {
      // Texts in a row are read by their place; a section that would be empty is left out.
      return part.flatMap((entry: unknown) => (typeof entry === 'object' && left <= 0 ? [] : [beginning(entry)]))
    }
    if (typeof part !== 'object' || part === null) return part
    return Object.fromEntries(Object.entries(part).map(([name, value]) => [name, beginning(value)]))
  }
  return beginning(part) as Part
}

function lengthOf(part: unknown): number {
  if (typeof part === 'string') return part.length
  if (typeof part !== 'object' || part === null) return 0
  return Object.values(part).reduce<number>((length, inner) => length + lengthOf(inner), 0)
}
