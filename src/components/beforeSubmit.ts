import type { InjectionKey } from 'vue'

/**
 * What a page's fields settle before its form is sent, as photos on their way. Each is given the sending, to begin it or,
 * when the user thinks better of it, not.
 */
export const beforeSubmitKey: InjectionKey<Set<(send: () => unknown) => unknown>> = Symbol('before submit')

/** Sends what each of them lets go. */
export const sendSettled = (fields: Iterable<(send: () => unknown) => unknown>, send: () => unknown) =>
  [...fields].reduce<() => unknown>((next, settle) => () => settle(next), send)()
