import { computed, nextTick, shallowReactive, shallowRef, type Component } from 'vue'
import { fileHelp } from '../offline'
import { unpack } from './address'
import { createPage, type Handed, type Page, type PageWindow, type ShareTarget } from './page'

/**
 * The page stack. Each entry of the browser's history carries the whole stack that was open there, so that
 * the browser's own buttons, a reload and a restored window all find the pages they had: whatever the
 * current entry says is open. Pages that stay on the stack, and tab pages, stay alive and hidden. A page opens at once
 * and is filled when its file has come: a slow network holds up nobody.
 */

interface StackEntry {
  id: string
  url: string
  handed?: Handed
  kept?: Handed
}
type Way = 'open' | 'replace' | 'relaunch' | 'switchTab'
/** In ms. Nobody waits longer for the browser to go where it was sent, which some never tell. */
const patience = 3000
/** In ms. Files that come need no longer, but on the worst networks. */
const patienceForFile = 30_000
/** Answers false to cancel. Going back is never asked. */
type Interceptor = (url: string, way: Way) => boolean

const live = shallowReactive<Page[]>([])
const stack = shallowRef<Page[]>([])
const interceptors: Interceptor[] = []
const windows = new Map<string, PageWindow>()
/** What has come is shown at once when its page is opened again. */
const files = new Map<PageWindow, Component>()
/** True while a navigation of our own runs; the rest comes from the browser's buttons. */
let going = false
let collapsing = false
let queue: Promise<void> = Promise.resolve()
let filled: Promise<void> = Promise.resolve()
/** False while the current entry lacks something that a page has put aside. */
let keptInHistory = true
/** Where the user is on the way to: a second tap that comes before the first was followed changes nothing. */
let goingTo = ''
let freshTabs = false
let homePath = ''
let count = 0

export const livePages: readonly Page[] = live
export const pageStack = computed<readonly Page[]>(() => stack.value)
export const topPage = computed<Page | undefined>(() => stack.value.at(-1))
export const tabWindows = computed(() =>
  [...windows.values()].filter(({ tab }) => tab !== undefined).sort((a, b) => Number(a.tab) - Number(b.tab))
)

export function createPageRouter(rows: readonly PageWindow[], home: string) {
  homePath = `/${home}`
  for (const row of rows) windows.set(`/${row.path}`, row)
  // Links that were shared keep the page behind a "#".
  if (location.hash.startsWith('#/')) history.replaceState(null, '', location.hash.replace(/^#\/+/, '/'))
  if (!windowOf(location.pathname)) history.replaceState(history.state, '', homePath + location.search)
  // The first page's file comes while the app starts. Whoever then needs it deals with its failure.
  fileOf(windowOf(location.pathname) as PageWindow).catch(() => undefined)
  addEventListener('popstate', () => {
    if (!going && stepsLeft() > 0 && backIsTaken()) void inTurn(returnToTop)
    else if (!collapsing) settle()
  })
  return { install: settle }
}

/** How far the browser has gone back from the page that is still shown. */
const stepsLeft = () => stack.value.length - (storedStack()?.length ?? Infinity)

/** The page has taken the way back for itself. Browsers are confused by a step forward between two hasty ones back. */
async function returnToTop() {
  await new Promise((resolve) => setTimeout(resolve, 50))
  if (stepsLeft() > 0) await goInHistory(stepsLeft())
}

export function interceptPages(interceptor: Interceptor) {
  interceptors.push(interceptor)
}

/**
 * What a page is handed beside its address travels in the history's entry: records never show in the address bar.
 *
 *   openPage('/pagesA/birth-editor/birth-editor?mode=1', { birthInfo })
 */
export const openPage = (url: string, handed?: object) =>
  windowOf(url)?.tab === undefined ? go('open', url, handed) : go('switchTab', url, handed)
/** `kept` is what the new page finds put aside, where it continues another one. */
export const replacePage = (url: string, handed?: object, kept?: Handed) => go('replace', url, handed, kept)
/** Ends every open page, tab pages too, and starts again with this one. */
export const relaunch = (url: string) => go('relaunch', url)
/** Ends every page that is no tab page; the tab pages live on. */
export const switchTab = (url: string) => go('switchTab', url)
export const goHome = () => switchTab(homePath)

/**
 * What a page would lose when the browser loads the app anew, or when its user has to log in first: it finds this in
 * `page.kept` then.
 *
 *   const draft = reactive((page.kept['draft'] as Draft | undefined) ?? newDraft())
 *   watch(draft, () => keepOnPage(page, { draft }))
 */
export function keepOnPage(page: Page, records: object) {
  page.kept = plain({ ...page.kept, ...records }) as Handed
  keptInHistory = false
  if (topPage.value === page && !going) writeKept()
}

function writeKept() {
  history.replaceState({ pages: stack.value.map(entryOf) }, '')
  keptInHistory = true
}

/** Goes back by `steps` pages; on the last open page, to the home tab. */
export async function goBack(steps = 1) {
  if (goingTo === 'back' || (steps === 1 && backIsTaken())) return
  goingTo = 'back'
  await inTurn(async () => {
    const distance = Math.min(steps, stack.value.length - 1)
    if (distance > 0) await goInHistory(-distance)
    else await restart(newEntry(homePath))
  })
}

/** Goes back and calls what the page below has offered. */
export async function goBackAndCall(name: string, ...args: unknown[]) {
  if (goingTo === 'back') return
  callBelow(name, ...args)
  await goBack()
}

/** Calls what the page below has offered, while this one stays open. */
export function callBelow(name: string, ...args: unknown[]) {
  const below = stack.value.at(-2)
  const call = () => (below?.offers[name] as ((...given: unknown[]) => unknown) | undefined)?.(...args)
  if (below?.started) call()
  else below?.on('ready', call)
}

/** What the phone asks when the user shares the page on top from its own menu. Some pages are not shared there. */
export function askForShare(to: ShareTarget) {
  const answer = topPage.value?.answerShare(to)
  if (!answer) return undefined
  const { timeline, ...card } = answer
  return to === 'chat' ? card : timeline && { title: card.title, query: '', ...timeline }
}

/** What the route table says of the page at this address, with or without its query. */
export const windowOf = (url: string) => windows.get(withSlash(url.split('?')[0] ?? ''))
/** One alone: two would name another server, where nobody is led. */
const withSlash = (url: string) => url.replace(/^\/*/, '/')

async function go(way: Way, address: string, handed?: object, kept?: Handed) {
  const url = withSlash(address)
  // A page that is being left has no place to give: by then it would be that of the page below.
  if (way === 'replace' && goingTo === 'back') return
  if (goingTo === url || !interceptors.every((allows) => allows(url, way))) return
  goingTo = url
  await inTurn(async () => {
    const entries = stack.value.map(entryOf)
    const entry = { ...newEntry(url, handed), kept }
    if (way === 'open') enter([...entries, entry], 'pushState')
    else if (way === 'replace') enter([...entries.slice(0, -1), entry], 'replaceState')
    else await restart(entry, way === 'relaunch')
  })
}

/**
 * Navigations follow each other, and a failed one holds up nobody. Callers go on when the page that they went to is
 * filled, the next navigation does not wait for that.
 */
async function inTurn(navigate: () => Promise<void>) {
  queue = queue.then(async () => {
    going = true
    try {
      await navigate()
    } catch (error) {
      console.warn('navigation failed', error)
    } finally {
      going = false
      goingTo = ''
      // A page may have put something aside while another lay on it.
      if (!keptInHistory) writeKept()
    }
  })
  await queue
  await filled
}

const entryOf = ({ id, url, handed, kept }: Page): StackEntry => ({ id, url, handed, kept })

/** Records that an address carries, as shared links do, leave it here. */
function newEntry(address: string, given: object = {}): StackEntry {
  const { url, records } = unpack(address)
  const handed = plain({ ...records, ...given }) as Handed
  return { id: `${Date.now().toString(36)}-${++count}`, url, handed }
}

/** The history takes nothing else. */
const plain = (records: object): unknown => JSON.parse(JSON.stringify(records))

/** Makes these the open pages, in an entry of the history that is new or takes the place of the current one. */
function enter(pages: StackEntry[], how: 'pushState' | 'replaceState') {
  history[how]({ pages }, '', pages.at(-1)?.url)
  settle()
}

async function restart(entry: StackEntry, endTabs = false) {
  await collapse()
  freshTabs = endTabs
  try {
    enter([entry], 'replaceState')
  } finally {
    freshTabs = false
  }
}

/** Walks back to the first page's entry, so that the browser's back button leaves the app from a tab page. */
async function collapse() {
  if (stack.value.length < 2) return
  collapsing = true
  try {
    await goInHistory(1 - stack.value.length)
  } finally {
    collapsing = false
  }
}

function goInHistory(distance: number) {
  return new Promise<void>((resolve) => {
    const done = () => {
      clearTimeout(timer)
      removeEventListener('popstate', done)
      resolve()
    }
    const timer = setTimeout(done, patience)
    addEventListener('popstate', done)
    history.go(distance)
  })
}

const storedStack = () => (history.state as { pages?: StackEntry[] } | null)?.pages

const backIsTaken = () => topPage.value?.takesBack() ?? false

/** Opens what the current entry of the history says; a new one gets the page of its address. */
function settle() {
  const { pathname, search } = location
  let entries = storedStack()
  if (entries?.at(-1)?.url.split('?')[0] !== pathname || !windowOf(pathname)) {
    const entry = newEntry(windowOf(pathname) ? pathname + search : homePath)
    entries = [entry]
    history.replaceState({ pages: entries }, '', entry.url)
  }
  const next = entries.map(wake).filter((page) => page !== undefined)
  const top = next.at(-1)
  if (!top) return
  show(next, top)
  filled = fill(top)
}

/** A page that is left before its file has come is filled when it is returned to. */
async function fill(page: Page) {
  page.component ??= files.get(page.window)
  if (page.component) return
  page.failed = false
  // It is shown when it comes after all.
  const timer = setTimeout(() => (page.failed = true), patienceForFile)
  try {
    const component = await fileOf(page.window)
    if (page.visible) page.component = component
    page.failed = false
  } catch (error) {
    console.warn('a page could not be loaded', page.route, error)
    page.failed = true
  } finally {
    clearTimeout(timer)
  }
}

async function fileOf(window: PageWindow) {
  await fileHelp()
  const { default: component } = await window.load()
  files.set(window, component)
  return component
}

/** Fetches a page before anybody opens it: it is then drawn in the very frame of the tap. */
export async function preparePage(url: string) {
  const window = windowOf(url)
  if (window) await fileOf(window)
}

/** The living page of an entry, or a new one. A tab page is found by its address: there is only one of each. */
function wake({ id, url, handed, kept }: StackEntry) {
  const window = windowOf(url)
  if (!window) return undefined
  const found = live.find((page) => page.id === id || (!freshTabs && isTab(page) && page.window === window))
  return found ?? createPage(id, url, window, handed, kept)
}

const isTab = (page: Page) => page.window.tab !== undefined

function show(next: Page[], top: Page) {
  const stays = (page: Page) => next.includes(page) || (isTab(page) && !freshTabs)
  const previous = topPage.value
  if (previous && previous !== top && previous.visible) {
    previous.visible = false
    if (stays(previous)) previous.call('hide')
  }
  const kept = live.filter(stays)
  live.splice(0, live.length, ...kept, ...next.filter((page) => !kept.includes(page)))
  stack.value = next
  const returns = top.started && !top.visible
  top.visible = true
  // The pages above have been taken down by then.
  if (returns) void nextTick(() => top.call('show'))
}
