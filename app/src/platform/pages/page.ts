import { inject, onBeforeUnmount, shallowReactive, type Component, type InjectionKey } from 'vue'

/** What the route table says of a page's window. */
export interface PageWindow {
  /** Folder, page and file, without a leading slash; the page's public address. */
  path: string
  /** In simplified and traditional script; a single text is the same in both. Pages without one title themselves. */
  title?: string | readonly [string, string]
  tab?: number
  /** Can be pulled down to refresh. */
  refresh?: boolean
  /** Draws its own title bar. */
  ownBar?: boolean
  /** The page takes the way back into its own hands: no swipe from the edge ends it. */
  ownBack?: boolean
  fixed?: boolean
  ground?: string
  barGround?: string
  barText?: string
  button?: { icon: string; color: string }
  load: () => Promise<{ default: Component }>
}

export type Query = Record<string, string>
/** Records by name. Links bring them from outside the app too, so a page checks what it takes from here. */
export type Handed = Record<string, unknown>

/**
 * How a page looks where somebody has shared it from the phone's own menu. What it leaves out is up to the phone, which
 * knows the page's title, address and looks.
 */
export interface SharedPage {
  title?: string
  path?: string
  imageUrl?: string
  /** Absent where it is for chats only. `query` takes the place of the address's own parameters. */
  timeline?: { title?: string; query?: string; imageUrl?: string }
}
export type ShareTarget = 'chat' | 'timeline'

interface PageHooks {
  load: (query: Query, handed: Handed) => void
  show: () => void
  ready: () => void
  hide: () => void
  unload: () => void
  pullDown: () => unknown
  reachBottom: () => void
  scroll: (top: number) => void
  titleButton: () => void
  /** Answers true when the page has dealt with the way back itself. */
  back: () => boolean
  share: (to: ShareTarget) => SharedPage
}
type HookName = keyof PageHooks

export type Page = ReturnType<typeof createPage>

export function createPage(id: string, url: string, window: PageWindow, handed: Handed = {}, kept: Handed = {}) {
  const hooks = new Map<HookName, Set<PageHooks[HookName]>>()
  const query = parseQuery(url)
  const page = shallowReactive({
    id,
    url,
    route: window.path,
    query,
    handed,
    /** What it has put aside for the next start of the app, through `keepOnPage`. No link brings anything here. */
    kept,
    window,
    /** Absent until its file has come. Pages below a reloaded one wake when they are returned to. */
    component: undefined as Component | undefined,
    /** Its file could not be fetched. */
    failed: false,
    visible: false,
    started: false,
    title: undefined as string | undefined,
    barGround: undefined as string | undefined,
    barText: undefined as string | undefined,
    refreshing: false,
    scroller: undefined as HTMLElement | undefined,
    offers: {} as Record<string, (...args: never[]) => unknown>,
    sheets: shallowReactive({}) as Record<string, unknown>,
    on<Name extends HookName>(name: Name, hook: PageHooks[Name]) {
      const list = hooks.get(name) ?? new Set()
      hooks.set(name, list.add(hook))
      return () => list.delete(hook)
    },
    /** A hook that fails stops neither the others nor a navigation; its failure is told as one that nobody caught. */
    call<Name extends HookName>(name: Name, ...args: Parameters<PageHooks[Name]>) {
      return [...(hooks.get(name) ?? [])].map(async (hook) => (hook as (...given: typeof args) => unknown)(...args))
    },
    /** The newest hook is asked first: a sheet closes before its page steps back. */
    takesBack: () =>
      [...(hooks.get('back') ?? [])].reverse().some((hook) => {
        try {
          return (hook as PageHooks['back'])()
        } catch (error) {
          // Nobody is kept on a page by its fault.
          void Promise.reject(error as Error)
          return false
        }
      }),
    /** A page answers before the parts on it, and not at all where it has nothing to share. */
    answerShare(to: ShareTarget) {
      const [hook] = hooks.get('share') ?? []
      return (hook as PageHooks['share'] | undefined)?.(to)
    }
  })
  return page
}

function parseQuery(url: string): Query {
  const start = url.indexOf('?')
  return start < 0 ? {} : Object.fromEntries(new URLSearchParams(url.slice(start + 1)))
}

export const pageKey: InjectionKey<Page> = Symbol('page')

/** The page that the calling component stands on. */
export function usePage(): Page {
  const page = inject(pageKey)
  if (!page) throw new Error('usePage belongs into a component that stands on a page')
  return page
}

function useHook<Name extends HookName>(name: Name, hook: PageHooks[Name]) {
  onBeforeUnmount(usePage().on(name, hook))
}

/**
 * Runs before the page is drawn for the first time, with the parameters of its address and the records that it was
 * handed. Views that join a page later than that are told at once.
 */
export function onPageLoad(hook: (query: Query, handed: Handed) => unknown) {
  const page = usePage()
  if (page.started) hook(page.query, page.handed)
  else useHook('load', hook)
}

/** Runs after load, and each time the page comes back to the top or the app to the front. */
export function onPageShow(hook: () => unknown) {
  const page = usePage()
  useHook('show', hook)
  if (page.started && page.visible) hook()
}

export const onPageReady = (hook: () => unknown) => useHook('ready', hook)
export const onPageHide = (hook: () => unknown) => useHook('hide', hook)
export const onPageUnload = (hook: () => unknown) => useHook('unload', hook)
export const onReachBottom = (hook: () => unknown) => useHook('reachBottom', hook)
export const onPageScroll = (hook: (top: number) => unknown) => useHook('scroll', hook)
export const onTitleButton = (hook: () => unknown) => useHook('titleButton', hook)
export const onBackPress = (hook: () => boolean) => useHook('back', hook)
/** Pages answer through `answerShare`, which rewards the share too. */
export const onShareRequest = (hook: (to: ShareTarget) => SharedPage) => useHook('share', hook)
/** The refresh mark goes when what the handler returns has settled. */
export const onPullDown = (hook: () => unknown) => useHook('pullDown', hook)

/** Functions that the page above may call when it goes back, through `goBackAndCall`. */
export function offerToPages(offers: Record<string, (...args: never[]) => unknown>) {
  Object.assign(usePage().offers, offers)
}
