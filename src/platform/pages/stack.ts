import { computed, defineAsyncComponent, markRaw, ref, shallowReactive, shallowRef, type Component } from 'vue'
import { sleep } from '../sleep'
import { addressOf, parseAddress, textsOf, type PageQuery } from './address'
import type { PageOptions, PageRoute } from './routes'
import { createScroller, type Scroller } from './scroller'

const pageMotion = 250

/** Lies over its page, is covered by the next page and goes away together with its own. */
interface PageLayer {
  readonly id: number
  readonly component: Component
  readonly props: object
  done: (result?: unknown) => void
}

export interface StackedPage {
  readonly id: number
  readonly path: string
  readonly address: string
  readonly query: PageQuery
  readonly component: Component
  readonly options: PageOptions
  readonly isTab: boolean
  readonly scroller: Scroller
  readonly backHandlers: Set<() => boolean>
  readonly layers: Set<PageLayer>
  /** What it finds again when the app begins anew on it */
  notes: Readonly<Record<string, string>>
  /** To which it hands what is chosen there */
  asker?: StackedPage
  settle: (result: unknown) => void
  leaving: 'no' | 'sliding' | 'covered'
  /** It threw and can't be drawn. */
  broken: boolean
  /** How often the user has asked for it again. */
  retries: number
}

interface KnownPage {
  component: Component
  options: PageOptions
}

const pages = new Map<string, KnownPage>()
const loaders = new Map<string, PageRoute['load']>()
let brokenPage: Component
let tabPaths: readonly string[] = []
let nextId = 1

/** Every page that is alive, in the order of creation: the stack, the tabs beside it and pages sliding out. */
export const alivePages = shallowReactive<StackedPage[]>([])
export const stack = shallowReactive<StackedPage[]>([])
export const pagesAside = shallowReactive<StackedPage[]>([])
export const topPage = computed(() => stack.at(-1))
export const currentTab = shallowRef<string>()
export const inForeground = ref(true)
/** When the stack was last begun anew. Nothing older is to be reached any more. */
export const begun = ref(0)

type Routes = Record<string, PageRoute>

export interface PageTable {
  /** The pages that need no account. */
  routes: Routes
  /** Fetches the table of all, which is long: whoever has yet to sign in doesn't wait for it. */
  allRoutes?: () => Promise<Routes>
  tabs: readonly string[]
  loading: Component
  /** Stands in for a page whose code didn't arrive, which is its `error`, or that threw. */
  broken: Component
}

let loadingPage: Component
let openRoutes: Routes = {}
let fetchAllRoutes: PageTable['allRoutes']

export function definePages({ routes, allRoutes, tabs, loading, broken }: PageTable) {
  tabPaths = tabs
  loadingPage = loading
  brokenPage = markRaw(broken)
  openRoutes = routes
  fetchAllRoutes = allRoutes
  learn(routes)
}

/** Fetches the table of all pages for somebody who is about to sign in. */
export const fetchAllPages = () => void fetchAllRoutes?.().catch(() => {})

/** How often a session has ended: the table that was fetched for it is for nobody else. */
let forgotten = 0

async function learnAll() {
  const session = forgotten
  const routes = await fetchAllRoutes?.()
  if (routes && session === forgotten) learn(routes)
}

/** Until the table of all pages has come, a tab tells why, and lets the user try again. */
const tabToCome = (path: string): PageRoute => ({
  async load() {
    await learnAll()
    return loaders.get(path)!()
  }
})

/** Answers whether the table of all pages is there. */
export async function learnAllPages(tries = 3): Promise<boolean> {
  for (let pause = 250; tries > 0; tries -= 1, pause *= 2) {
    try {
      await learnAll()
      return true
    } catch {
      await sleep(pause)
    }
  }
  learn(Object.fromEntries(tabPaths.map((path) => [path, tabToCome(path)])))
  return false
}

/** Nobody gets to a page any more that needs an account. */
export function forgetPages() {
  forgotten += 1
  pages.clear()
  loaders.clear()
  learn(openRoutes)
}

function learn(routes: Routes) {
  for (const [path, { load, ...options }] of Object.entries(routes)) {
    const loader = async () => (await load()).default
    const page = defineAsyncComponent({ loader, delay: 200, loadingComponent: loadingPage, errorComponent: brokenPage })
    pages.set(path, { component: markRaw(page), options })
    loaders.set(path, load)
  }
}

/** Fetches the files of a page that is likely to open next. Should they not arrive, it says so once it is open. */
export function fetchPage(address: string) {
  loaders
    .get(parseAddress(address).path)?.()
    .catch(() => {})
}

export const componentOf = ({ broken, component }: StackedPage) => (broken ? brokenPage : component)

export function breakPage(page: StackedPage) {
  page.broken = true
}

function createPage(address: string, query?: object): StackedPage | undefined {
  const target = parseAddress(address)
  const known = pages.get(target.path)
  // Addresses can be typed by hand.
  if (!known) return undefined
  const given = textsOf(query)
  const page = shallowReactive<StackedPage>({
    id: nextId++,
    path: target.path,
    address: addressOf(address, given, known.options.unwritten),
    query: { ...target.query, ...given },
    ...known,
    isTab: isTabPath(target.path),
    scroller: createScroller(),
    backHandlers: new Set(),
    layers: shallowReactive(new Set()),
    notes: {},
    settle: () => {},
    leaving: 'no',
    broken: false,
    retries: 0
  })
  alivePages.push(page)
  return page
}

function discard(page: StackedPage) {
  const index = alivePages.indexOf(page)
  if (index >= 0) alivePages.splice(index, 1)
  for (const layer of [...page.layers]) layer.done()
}

/** Only the last of the pages is seen to leave, unless a swipe has already taken it away. */
function close(pages: StackedPage[], motion: 'sliding' | 'covered' | 'swiped') {
  pages.forEach((page, index) => {
    page.settle(undefined)
    if (page.isTab) return
    if (index < pages.length - 1 || motion === 'swiped') return discard(page)
    page.leaving = motion
    setTimeout(discard, pageMotion, page)
  })
}

export function openPage(address: string, query?: object): StackedPage | undefined {
  if (isTabPath(parseAddress(address).path)) {
    switchTab(address)
    return topPage.value
  }
  const page = createPage(address, query)
  if (page) stack.push(page)
  return page
}

/** Opens a page that hands something back; settles with nothing when the user just goes back. */
export function openForResult<Result>(address: string, query?: object): Promise<Result | undefined> {
  return new Promise((resolve) => {
    const asker = topPage.value
    const page = openPage(address, query)
    if (!page) return resolve(undefined)
    page.asker = asker
    page.settle = (result) => resolve(result as Result | undefined)
  })
}

/** Lays a component over the page in sight. Settles with what it emits as "done", with nothing when the page closes. */
export async function openLayer<Result>(component: Component, props: object = {}): Promise<Result | undefined> {
  const layers = topPage.value?.layers
  if (!layers) return undefined
  return new Promise((resolve) => {
    const layer: PageLayer = {
      id: nextId++,
      component,
      props,
      done(result) {
        layers.delete(layer)
        resolve(result as Result | undefined)
      }
    }
    layers.add(layer)
  })
}

/** Hands the result to the opener and closes the page, which is the uppermost. */
export function finishPage(page: StackedPage, result: unknown) {
  page.settle(result)
  closePages()
}

export function replacePage(address: string, query?: object) {
  const replaced = topPage.value
  const page = createPage(address, query)
  if (!page) return
  if (replaced) stack.pop()
  stack.push(page)
  if (replaced) close([replaced], 'covered')
}

export function closePages(count = 1, motion: 'sliding' | 'swiped' = 'sliding') {
  const closable = Math.min(count, stack.length - 1)
  if (closable > 0) close(stack.splice(stack.length - closable, closable), motion)
}

export const isTabPath = (path: string) => tabPaths.includes(path)

/** Answers whether the tab is now on top, so that callers can go on from there. */
export function switchTab(address: string): boolean {
  const { path } = parseAddress(address)
  if (!isTabPath(path)) {
    console.error(`不是标签页: ${path}`)
    return false
  }
  const tab = alivePages.find((page) => page.path === path) ?? createPage(address)
  if (!tab) return false
  const left = stack.splice(0, stack.length, tab)
  close(
    left.filter((page) => page !== tab),
    'sliding'
  )
  currentTab.value = path
  return true
}

/** Leaves nothing of the earlier pages in reach, the tabs included. */
export function startOver(address: string, query?: object) {
  const earlier = alivePages.filter((page) => !pagesAside.includes(page))
  const page = createPage(address, query)
  if (!page) return
  begun.value = Date.now()
  stack.splice(0, stack.length, page)
  currentTab.value = page.isTab ? page.path : undefined
  drop(earlier)
}

function drop(pages: readonly StackedPage[]) {
  for (const page of pages) {
    page.settle(undefined)
    discard(page)
  }
}

/** The same, but what lay over the tab stays as it is, out of reach, until it is brought back or dropped. */
export function startOverMeanwhile(address: string) {
  pagesAside.push(...stack.filter(({ isTab }) => !isTab))
  startOver(address)
}

export const bringPagesBack = () => void stack.push(...pagesAside.splice(0))

export const dropPagesAside = () => drop(pagesAside.splice(0))

/**
 * What the back arrow, the back key and the back gesture do; a browser may go back several pages at once. Answers false
 * where there is nothing to go back to.
 */
export function pressBack(count = 1, motion?: 'swiped'): boolean {
  const page = topPage.value
  const handled = page && [...page.backHandlers].reverse().some((handler) => handler())
  if (handled) return true
  if (stack.length < 2) return false
  closePages(count, motion)
  return true
}
