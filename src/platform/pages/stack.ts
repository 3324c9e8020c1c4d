import { computed, defineAsyncComponent, h, markRaw, ref, shallowReactive, shallowRef, type Component } from 'vue'
import { addressOf, parseAddress, textsOf, type PageQuery, type Query } from './address'
import { createScroller, type Scroller } from './scroller'

const pageMotion = 250

export type PageLoader = () => Promise<{ default: Component }>

/** A page that several addresses share, made for one of them. */
export const pageWith =
  (load: PageLoader, props: Record<string, unknown>): PageLoader =>
  async () => {
    const { default: page } = await load()
    return { default: () => h(page, props) }
  }

/** Lies over its page, is covered by the next page and goes away together with its own. */
export interface PageLayer {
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
  readonly isTab: boolean
  readonly scroller: Scroller
  readonly backHandlers: Set<() => boolean>
  readonly layers: Set<PageLayer>
  settle: (result: unknown) => void
  leaving: 'no' | 'sliding' | 'covered'
  /** How often its code was asked for again. */
  retries: number
}

const components = new Map<string, Component>()
let tabPaths: readonly string[] = []
let nextId = 1

/** Every page that is alive, in the order of creation: the stack, the tabs beside it and pages sliding out. */
export const alivePages = shallowReactive<StackedPage[]>([])
export const stack = shallowReactive<StackedPage[]>([])
export const topPage = computed(() => stack.at(-1))
export const currentTab = shallowRef<string>()
export const inForeground = ref(true)

export interface PageTable {
  loaders: Record<string, PageLoader>
  tabs: readonly string[]
  loading: Component
  broken: Component
}

export function definePages({ loaders, tabs, loading, broken }: PageTable) {
  tabPaths = tabs
  for (const [path, load] of Object.entries(loaders)) {
    const loader = async () => (await load()).default
    const page = defineAsyncComponent({ loader, delay: 200, loadingComponent: loading, errorComponent: broken })
    components.set(path, markRaw(page))
  }
}

function createPage(address: string, query?: Query): StackedPage | undefined {
  const target = parseAddress(address)
  const component = components.get(target.path)
  if (!component) {
    console.error(`没有这个页面: ${target.path}`)
    return undefined
  }
  const given = textsOf(query)
  const page = shallowReactive<StackedPage>({
    id: nextId++,
    path: target.path,
    address: addressOf(address, given),
    query: { ...target.query, ...given },
    component,
    isTab: isTabPath(target.path),
    scroller: createScroller(),
    backHandlers: new Set(),
    layers: shallowReactive(new Set()),
    settle: () => {},
    leaving: 'no',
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

/** Only the last of the pages is seen to leave. */
function close(pages: StackedPage[], motion: 'sliding' | 'covered') {
  pages.forEach((page, index) => {
    page.settle(undefined)
    if (page.isTab) return
    if (index < pages.length - 1) return discard(page)
    page.leaving = motion
    setTimeout(discard, pageMotion, page)
  })
}

export function openPage(address: string, query?: Query): StackedPage | undefined {
  if (isTabPath(parseAddress(address).path)) {
    switchTab(address)
    return topPage.value
  }
  const page = createPage(address, query)
  if (page) stack.push(page)
  return page
}

/** Opens a page that hands something back; settles with nothing when the user just goes back. */
export function openForResult<Result>(address: string, query?: Query): Promise<Result | undefined> {
  return new Promise((resolve) => {
    const page = openPage(address, query)
    if (page) page.settle = (result) => resolve(result as Result | undefined)
    else resolve(undefined)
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

/** Hands the result to the opener and closes the page, unless the user has already moved on. */
export function finishPage(page: StackedPage, result: unknown) {
  page.settle(result)
  if (topPage.value === page) closePages()
}

export function replacePage(address: string, query?: Query) {
  const replaced = topPage.value
  const page = createPage(address, query)
  if (!page) return
  if (replaced) stack.pop()
  stack.push(page)
  if (replaced) close([replaced], 'covered')
}

export function closePages(count = 1) {
  const closable = Math.min(count, stack.length - 1)
  if (closable > 0) close(stack.splice(stack.length - closable, closable), 'sliding')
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

/** Leaves nothing of the earlier pages, the tabs included. */
export function startOver(address: string, query?: Query) {
  const earlier = [...alivePages]
  const page = createPage(address, query)
  if (!page) return
  stack.splice(0, stack.length, page)
  currentTab.value = page.isTab ? page.path : undefined
  for (const old of earlier) {
    old.settle(undefined)
    discard(old)
  }
}

/** What the back arrow, the back key and the back gesture do. Answers false where there is nothing to go back to. */
export function pressBack(): boolean {
  const page = topPage.value
  const handled = page && [...page.backHandlers].reverse().some((handler) => handler())
  if (handled) return true
  if (stack.length < 2) return false
  closePages()
  return true
}
