import {
  computed,
  getCurrentScope,
  hasInjectionContext,
  inject,
  onMounted,
  onScopeDispose,
  provide,
  watch,
  type ComputedRef,
  type InjectionKey,
  type Ref
} from 'vue'
import type { PageQuery } from './address'
import { provideScroller } from './scroller'
import { finishPage, inForeground, stack, topPage, type StackedPage } from './stack'

interface PageLife {
  page: StackedPage
  shown: ComputedRef<boolean>
  element: Readonly<Ref<HTMLElement | null>>
}

const pageKey: InjectionKey<PageLife> = Symbol('page')

export function providePage(page: StackedPage, element: PageLife['element']) {
  provideScroller(page.scroller)
  provide(pageKey, { page, element, shown: computed(() => topPage.value === page && inForeground.value) })
}

function usePageLife(): PageLife {
  const life = inject(pageKey)
  if (!life) throw new Error('Only a page and its components take part in the life of a page')
  return life
}

/** The values the page was opened with, as text. A page's setup is its load, Vue's onUnmounted its unload. */
export function usePageQuery(): PageQuery {
  return usePageLife().page.query
}

/** A text that the page finds again when the app begins anew on it. */
export function usePageNote(name: string) {
  const { page } = usePageLife()
  return computed({
    get: () => page.notes[name],
    set: (text = '') => (page.notes = { ...page.notes, [name]: text })
  })
}

/** Tells the page from every other that was opened since the app began. */
export const usePageId = () => usePageLife().page.id

/** Outside of a page it is true as long as the app is in the foreground. */
export function usePageShown(): Readonly<Ref<boolean>> {
  return (hasInjectionContext() && inject(pageKey, undefined)?.shown) || inForeground
}

/** Whether the user will come back to the page from one that lies over it. */
export function usePageCovered(): Readonly<Ref<boolean>> {
  const page = hasInjectionContext() ? inject(pageKey, undefined)?.page : undefined
  return computed(() => page !== undefined && topPage.value !== page && stack.includes(page))
}

/** Where things go that lie over the whole page, its bars included. */
export function usePageElement(): PageLife['element'] {
  return usePageLife().element
}

/** Runs when the page appears: first opened, uncovered, or back from the background. */
export function onPageShow(handler: () => void) {
  const { shown } = usePageLife()
  onMounted(() => shown.value && handler())
  watch(shown, (now) => now && handler())
}

export function onPageHide(handler: () => void) {
  watch(usePageLife().shown, (now) => now || handler())
}

/** The handler answers true when it has dealt with the press and the page is to stay. */
export function onBackPress(handler: () => boolean) {
  const { backHandlers } = usePageLife().page
  backHandlers.add(handler)
  onScopeDispose(() => backHandlers.delete(handler))
}

/** For pages opened to choose something: hands the choice to the opener and closes the page. */
export function usePageFinish<Result>(): (result: Result) => void {
  const { page } = usePageLife()
  return useOnceOnTop()((result: Result) => finishPage(page, result))
}

/** For what stands in place of a page that is broken: tries it again. */
export function usePageRetry(): () => void {
  const { page } = usePageLife()
  return () => {
    page.broken = false
    page.retries += 1
  }
}

/** Answers whether the user is still on the page, be the app itself out of sight. */
export function usePageOnTop(): () => boolean {
  const { page } = usePageLife()
  return () => topPage.value === page
}

/** Makes an act wait for a user who has gone on to another page, until they are back. */
export function useOnceOnTop() {
  const isOnTop = usePageOnTop()
  const scope = getCurrentScope()!
  return <Values extends unknown[]>(act: (...values: Values) => unknown) =>
    (...values: Values) => {
      if (isOnTop()) act(...values)
      else if (scope.active) scope.run(() => watch(isOnTop, () => act(...values), { once: true }))
    }
}

/** The address of the page that going back leads to. */
export function usePathBelow(): string | undefined {
  const { page } = usePageLife()
  return stack[stack.indexOf(page) - 1]?.path
}

/** Whether the page is one of the tabs, below which there is nothing to go back to. */
export function usePageIsTab(): boolean {
  return usePageLife().page.isTab
}
