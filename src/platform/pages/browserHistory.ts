import { watch } from 'vue'
import { isIphoneApp } from '../device'
import {
  begun,
  currentTab,
  isTabPath,
  openPage,
  pressBack,
  stack,
  startOver,
  switchTab,
  topPage,
  type StackedPage
} from './stack'

interface HistoryState {
  index: number
  begun: number
  /** Who was signed in, and alone finds it again */
  user?: string
  /** The address by which somebody has opened the app, until a page lies over their tabs */
  link?: string
  tab?: string
  /** What is to be there after a reload, with what stays out of the address */
  path: StackedPage['path']
  query: StackedPage['query']
  notes: StackedPage['notes']
}

/** Position in the browser's history, and the position that belongs to the lowest page of the stack. */
let index = 0
let lowest = 0
let moving = false
let currentUser: () => string | undefined
let link: string | undefined

const addressInBrowser = () => location.hash.slice(1)
const stateInBrowser = () => history.state as HistoryState | null

/** What is chosen on a page is of use to the one that asked, and to nobody once that has gone. */
const askerOf = (page: StackedPage): StackedPage => (page.asker ? askerOf(page.asker) : page)

function write(method: 'pushState' | 'replaceState', page: StackedPage) {
  const { path, query, notes } = askerOf(page)
  const user = currentUser()
  if (user && !page.isTab) link = undefined
  const state: HistoryState = { index, begun: begun.value, user, link, tab: currentTab.value, path, query, notes }
  history[method](state, '', `#/${page.address.replace(/^\//, '')}`)
}

function followStack() {
  if (moving || !topPage.value) return
  const wanted = lowest + stack.length - 1
  if (wanted < index) {
    moving = true
    history.go(wanted - index)
    return
  }
  // Where the stack has begun anew, another page stands there than before.
  write('replaceState', stack[index - lowest]!)
  while (index < wanted) {
    index += 1
    write('pushState', stack[index - lowest]!)
  }
}

function followHistory() {
  const state = stateInBrowser()
  const target = state?.index
  const movedByUs = moving
  moving = false
  if (movedByUs) {
    index = target ?? index
  } else if (state && state.begun !== begun.value && state.index > index) {
    // What an earlier user had open stays closed. Who goes back past it leaves the app in the end.
    moving = true
    history.go(index - state.index)
    return
  } else if (target === undefined || target > index) {
    index = target ?? index + 1
    openPage(addressInBrowser())
  } else {
    const steps = index - target
    index = target
    // A packaged app has no other way back through the history.
    pressBack(steps, isIphoneApp() ? 'swiped' : undefined)
  }
  lowest = Math.min(lowest, index)
  followStack()
}

/**
 * Shows the page that was in sight before a reload, over the tab it was opened from, and from then on keeps the address,
 * back and forward in step with the stack. With an entry page given, that page comes first. Answers the address by which
 * somebody has opened the app.
 */
export function followBrowser(home: string, user: () => string | undefined, entry?: string) {
  currentUser = user
  const found = stateInBrowser()
  // After a reload the address is the app's own.
  const opened = found ? found.link : addressInBrowser()
  link = opened
  index = found?.index ?? 0
  const state = found?.user === user() ? found : null
  // Whoever writes a link doesn't choose what somebody who is signed in has before them.
  const { path = '', query, notes = {} } = state ?? {}
  begun.value = state?.begun ?? Date.now()
  if (entry) {
    // Whoever is there already may be reading why.
    if (!topPage.value) startOver(entry)
  } else if (isTabPath(path)) {
    switchTab(path)
  } else {
    switchTab(state?.tab ?? home)
    const page = path ? openPage(path, query) : undefined
    if (page) page.notes = notes
  }
  lowest = Math.max(index - stack.length + 1, 0)
  followStack()
  watch([topPage, () => stack.length, () => topPage.value?.notes], followStack, { flush: 'post' })
  window.addEventListener('popstate', followHistory)
  return opened
}
