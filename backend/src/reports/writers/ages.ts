import type { ReportContent } from '@korvani/contract'
import type { Birth } from '../../charts/moments'
import { texts } from '../../core/texts'
import { clockDate, julianDayOf } from '../../sky/moment'
import { lines } from './words'

type Age = 'young' | 'old'
/** By the ids of reports. */
const ages = texts<Record<number, Partial<Record<Age, string>>>>('reports/ages')

/**
 * Reports on work, money and love speak to somebody in the middle of all that. To whom it lies ahead, or behind, their
 * introduction says how to read them.
 */
export function introducedFor(birth: Birth, reportId: number, content: ReportContent): ReportContent {
  const age = ageOf(birth)
  const advice = age && ages()[reportId]?.[age]
  if (!advice) return content
  const { report, report_info: info } = content
  return {
    ...content,
    report: { ...report, desc: lines(report.desc, advice) },
    ...(info && { report_info: { ...info, prefix: lines(info.prefix, advice) } })
  }
}

/** Who was born more than a century ago is read about, and reads nothing. */
function ageOf({ julianDay, clock }: Birth): Age | undefined {
  const years = clockDate(julianDayOf(new Date()), clock).year - clockDate(julianDay, clock).year
  if (years < 18) return 'young'
  return years >= 65 && years < 100 ? 'old' : undefined
}
