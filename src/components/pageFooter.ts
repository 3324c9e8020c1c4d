import type { InjectionKey, Ref } from 'vue'
import type { Doubt } from '@/core/upToDate'

/** Where the bars and buttons that stay at the bottom of a page go. */
export const pageFooterKey: InjectionKey<Readonly<Ref<HTMLElement | null>>> = Symbol('page footer')

/** Why the answer that they belong to may be out of date */
export const doubtKey: InjectionKey<Readonly<Ref<Doubt | undefined>>> = Symbol('doubt')

interface PageNotes {
  element: Readonly<Ref<HTMLElement | null>>
  /** What on the page is to be tried again. */
  retries: Set<() => unknown>
}

/** Where lines go that tell something of the whole page, above its footer. */
export const pageNotesKey: InjectionKey<PageNotes> = Symbol('page notes')
