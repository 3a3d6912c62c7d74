import type { ReportContent } from '@korvani/contract'
import type { Birth } from '../../charts/moments'
import { texts } from '../../core/texts'
import { clockDate, julianDayOf } from '../../sky/moment'
import { lines } from './words'

type Age = 'young' | 'old'
/** By the ids of reports. */
const ages = texts<Record<number, Partial<Record<Age, string>>>>('reports/ages')

/**
 * Reports speak to somebody in the middle of work, money, love and marriage. To whom that lies ahead, or behind, their
 * introduction says how to read them; so it does where only one of two is of that age.
 */
export function introducedFor(births: Birth[], reportId: number, content: ReportContent): ReportContent {
  const present = births.map(ageOf)
  const advice = (['young', 'old'] as const)
    .filter((age) => present.includes(age))
    .map((age) => ages()[reportId]?.[age])
  const { report, report_info: info, description } = content
  return {
    ...content,
    ...(description && { description: lines(description, ...advice) }),
    report: { ...report, desc: lines(report.desc, ...advice) },
    ...(info && { report_info: { ...info, prefix: lines(info.prefix, ...advice) } })
  }
}

/** Who was born more than a century ago is read about, and reads nothing. */
function ageOf({ julianDay, clock }: Birth): Age | undefined {
  const years = clockDate(julianDayOf(new Date()), clock).year - clockDate(julianDay, clock).year
  if (years < 18) return 'young'
  return years >= 65 && years < 100 ? 'old' : undefined
}
