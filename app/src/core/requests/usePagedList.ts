import { nextTick, ref, shallowRef } from 'vue'
import { onPageShow, onReachBottom, usePage } from '@/platform/pages'
import { latest } from './latest'

/** One page of a list. It is the last one when it says so, or when all `total` items have come with it. */
export type ListPage<Item> = { list: Item[] } & ({ total: number } | { isLast: boolean })

interface PagedListSource<Item, Query> {
  /** What the user asks for at a refresh. All further pages are asked for with the same. */
  query: () => Query
  /** Pages count from 1. Nothing comes of a page that the server refuses. */
  fetch: (query: Query, page: number) => Promise<ListPage<Item> | undefined>
}

/**
 * A list that the server hands out page by page, and that grows as the user nears its end.
 *
 *   const { list, refresh } = usePagedList({
 *     query: () => ({ search: search.value }),
 *     async fetch(query, page) {
 *       const { code, data } = await request.post('/BirthFamous/List', { ...query, page, num: 30 })
 *       return code === 0 ? data : undefined
 *     }
 *   })
 *   onPageLoad(refresh)
 *   onPullDown(refresh)
 */
export function usePagedList<Item, Query>({ query, fetch }: PagedListSource<Item, Query>) {
  const list = shallowRef<readonly Item[]>([])
  /** The list answers a question: when it is empty, nothing was found. */
  const answered = ref(false)
  /** Nothing can be shown because the server was not reached, or refused. */
  const failed = ref(false)
  const busy = ref(false)
  /** Something else is wanted than the list tells, and on its way. */
  const isStale = ref(false)
  const isEnd = ref(true)
  let shown: { query: Query; page: number } | undefined
  const page = usePage()

  const load = latest(async (isNewest, asked: { query: Query; page: number }) => {
    busy.value = true
    isStale.value = asked.page === 1
    failed.value = false
    try {
      const reply = await fetch(asked.query, asked.page)
      if (!isNewest()) return
      if (!reply) {
        failed.value = !answered.value
        return
      }
      list.value = asked.page === 1 ? reply.list : [...list.value, ...reply.list]
      isEnd.value = !reply.list.length || ('total' in reply ? list.value.length >= reply.total : reply.isLast)
      answered.value = true
      shown = asked
      void nextTick(fillScreen)
    } catch (error) {
      if (!isNewest()) return
      // With a list to show, a word about the failure is enough.
      if (answered.value) throw error
      failed.value = true
    } finally {
      if (isNewest()) busy.value = isStale.value = false
    }
  })

  const refresh = () => load({ query: query(), page: 1 })

  /** For another list in the place of this one, of which nothing stays. */
  function restart() {
    list.value = []
    answered.value = false
    return refresh()
  }

  async function more() {
    if (shown && !isEnd.value && !busy.value) await load({ query: shown.query, page: shown.page + 1 })
  }

  /** A list that ends above the lower edge of a tall screen could never be scrolled to its end. */
  function fillScreen() {
    const { scroller, visible } = page
    if (!scroller || !visible) return
    if (scroller.scrollHeight - scroller.scrollTop - scroller.clientHeight < 50) void more()
  }
  onReachBottom(more)
  onPageShow(() => nextTick(fillScreen))

  return { list, answered, failed, busy, isStale, isEnd, refresh, restart }
}
