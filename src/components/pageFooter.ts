import type { InjectionKey, Ref } from 'vue'

/** Where the bars and buttons that stay at the bottom of a page go. */
export const pageFooterKey: InjectionKey<Readonly<Ref<HTMLElement | null>>> = Symbol('page footer')
