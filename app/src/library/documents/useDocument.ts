import { useLoaded } from '@/core/requests/useLoaded'
import { usePage } from '@/platform/pages'
import { isRecord } from '@/store/fields'

/** The document that the page's address names; what its text depends on was handed along. */
export function useDocument() {
  const { query, handed } = usePage()
  const postData = handed['postData']
  return useLoaded('/About/AboutAny', () => (isRecord(postData) ? postData : {}), {
    query: { about: query['aboutName'] ?? 'client-qa' }
  })
}
