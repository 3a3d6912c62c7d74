import { useLoaded } from '@/core/requests/useLoaded'
import { usePage } from '@/platform/pages'
import { isRecord } from '@/store/fields'

/**
 * The document that the page's address names. What its text depends on was handed along; of a card the address tells the
 * number, so that it opens that card again.
 */
export function useDocument() {
  const { query, handed } = usePage()
  const { aboutName = 'client-qa', index } = query
  const body = isRecord(handed['postData']) ? handed['postData'] : index ? { index: Number(index) } : {}
  return useLoaded('/About/AboutAny', () => body, {
    query: { about: aboutName }
  })
}
