import type { InjectionKey } from 'vue'

/**
 * What the fields of a page do before its form is sent, as waiting for uploads. Each hook is given the next step, and calls
 * it unless the user cancels.
 */
export const beforeSubmitKey: InjectionKey<Set<(send: () => unknown) => unknown>> = Symbol('before submit')

/** Runs the hooks one after the other, and then sends. */
export const sendSettled = (fields: Iterable<(send: () => unknown) => unknown>, send: () => unknown) =>
  [...fields].reduce<() => unknown>((next, settle) => () => settle(next), send)()
