import type { ReportContent } from '@korvani/contract'

/** About what a screen shows, for each form in which the report is told. */
const longest = 500

/** What is seen of a report before it is bought. Its form stays, so that pages can lay it out; later texts are empty. */
export function excerptOf({ report: { list, ...report }, ...own }: ReportContent): ReportContent {
  return { ...cut(own), report: { ...cut(report), ...(list && { list: cut(list) }) } }
}

function cut<Part>(part: Part): Part {
  let left = longest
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
