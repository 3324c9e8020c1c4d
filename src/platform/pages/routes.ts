import { h, type Component } from 'vue'

export interface PageOptions {
  /** In browsers, too, the page shrinks above the soft keyboard, so that what stands at its end stays in sight. Else it pans. */
  shrinks?: boolean
  /** It has fields of its own above the keyboard, where the iPhone's bar of arrows would be in the way. */
  withoutAccessoryBar?: boolean
  /** Values that stay out of the address: whoever uses the browser next can read those in its history. */
  unwritten?: readonly string[]
}

export type NoQuery = Record<string, never>

/** A page's code, which loads when the page is first opened. */
export interface PageRoute<Query extends object = object, Result = unknown> extends PageOptions {
  readonly load: () => Promise<{ default: Component }>
  /** For the compiler alone: what the page is opened with, and what it hands back. */
  readonly types?: { query: Query; result: Result }
}

/** `props` make one page component serve several addresses. */
export function page<Query extends object = NoQuery, Result = undefined>(
  load: () => Promise<unknown>,
  { props, ...options }: PageOptions & { props?: Record<string, unknown> } = {}
): PageRoute<Query, Result> {
  return {
    ...options,
    async load() {
      const { default: component } = (await load()) as { default: Component }
      return { default: props ? () => h(component, props) : component }
    }
  }
}
