import type { InjectionKey } from 'vue'

/** What a page's fields settle before its form is sent, as photos on their way. Each answers whether to go on. */
export const beforeSubmitKey: InjectionKey<Set<() => Promise<boolean>>> = Symbol('before submit')
