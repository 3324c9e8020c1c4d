import type { InjectionKey, Ref } from 'vue'

/** Where the bars and buttons that stay at the bottom of a page go. */
export const pageFooterKey: InjectionKey<Readonly<Ref<HTMLElement | null>>> = Symbol('page footer')

/** Why an answer may be out of date: a newer one is on its way, or couldn't be had. */
export type Doubt = 'awaited' | 'failed'

/** That of the answer that they belong to */
export const doubtKey: InjectionKey<Readonly<Ref<Doubt | undefined>>> = Symbol('doubt')

interface PageNotes {
  element: Readonly<Ref<HTMLElement | null>>
  /** What on the page is to be tried again. */
  retries: Set<() => unknown>
}

/** Where lines go that tell something of the whole page, above its footer. */
export const pageNotesKey: InjectionKey<PageNotes> = Symbol('page notes')
