import type { InjectionKey, Ref } from 'vue'

/** Where the bars and buttons that stay at the bottom of a page go. */
export const pageFooterKey: InjectionKey<Readonly<Ref<HTMLElement | null>>> = Symbol('page footer')

/** Whether the answer that they belong to is out of date. */
export const outdatedKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('out of date')

interface PageNotes {
  element: Readonly<Ref<HTMLElement | null>>
  /** What on the page is to be tried again. */
  retries: Set<() => unknown>
}

/** Where lines go that tell something of the whole page, above its footer. */
export const pageNotesKey: InjectionKey<PageNotes> = Symbol('page notes')
