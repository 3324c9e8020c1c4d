import {
  closePages,
  openForResult,
  openPage as openAddress,
  replacePage,
  switchTab as switchTabAddress,
  usePageFinish as useFinish,
  usePageQuery as useQuery,
  type NoQuery,
  type PageRoute
} from '@/platform/pages'
import type { tabs } from './tabs'
import type { JsonText } from './text'

/** Every page by its address. The routes of the areas add themselves. */
export interface Pages {}

/** Lets an interface take in the table of an area: `interface Pages extends RoutesOf<typeof routes> {}`. */
export type RoutesOf<Table> = Table

type Path = keyof Pages
type Types<P extends Path> = Pages[P] extends PageRoute<infer Query, infer Result> ? { query: Query; result: Result } : never
type Query<P extends Path> = Types<P>['query']
type Result<P extends Path> = Types<P>['result']

/** The address of a page that needs no query. */
export type Address = { [P in Path]: NoQuery extends Query<P> ? `/${P}` : never }[Path]

/** A page and what it is opened with, as tables hold it. */
export type Target = {
  [P in Path]: NoQuery extends Query<P> ? { path: `/${P}`; query?: Query<P> } : { path: `/${P}`; query: Query<P> }
}[Path]

/** What follows an address: its query, unless nothing of that is needed. */
type Given<P extends Path> = NoQuery extends Query<P> ? [query?: Query<P>] : [query: Query<P>]

export function openPage(target: Target): void
export function openPage<P extends Path>(address: `/${P}`, ...[query]: Given<P>): void
export function openPage(to: Target | string, query?: object) {
  if (typeof to === 'string') openAddress(to, query)
  else openAddress(to.path, to.query)
}

/** Opens a page in place of the one in sight. */
export function replace<P extends Path>(address: `/${P}`, ...[query]: Given<P>) {
  replacePage(address, query)
}

/** Opens a page to choose something; answers nothing when the user just goes back. */
export function choose<P extends Path>(address: `/${P}`, ...[query]: Given<P>): Promise<Result<P> | undefined> {
  return openForResult(address, query)
}

export function back(count = 1) {
  closePages(count)
}

export const switchTab = (address: `/${(typeof tabs)[number]['path']}`) => switchTabAddress(address)

/** How a page reads a value that it was opened with: as text, an object as JSON for `readJson`. */
type Written<Value> = Value extends string ? Value : Value extends number | boolean ? `${Value}` : never
type TextOf<Value> = [Value] extends [string | number | boolean] ? Written<Value> : JsonText<Value>

/** The values the page was opened with. Any may be missing: addresses can be typed by hand. */
export const usePageQuery = <P extends Path>() =>
  useQuery() as { readonly [Key in keyof Query<P>]?: TextOf<NonNullable<Query<P>[Key]>> }

/** For pages opened to choose something: hands the choice to the opener and closes the page. */
export const usePageFinish = <P extends Path>() => useFinish<Result<P>>()
