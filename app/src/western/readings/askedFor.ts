import { usePage } from '@/platform/pages'

/**
 * The one thing of a chart that a page of readings was opened for: a link may have brought it from anywhere, hence the
 * question whether it is `known`.
 */
export function askedFor<About extends object>(known: (about: Partial<About>) => boolean) {
  const about = usePage().handed['dataInfo']
  return about && typeof about === 'object' && known(about) ? (about as About) : undefined
}
