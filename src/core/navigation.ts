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
import type { PATH_COLLECT, RouteName } from './routeNames'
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

type PathIn<To extends string> = To extends `/${infer P}` ? P & Path : never
type PathOf<To extends RouteName | `/${Path}`> = PathIn<To extends RouteName ? (typeof PATH_COLLECT)[To] : To>

/** What follows an address: its query, unless nothing of that is needed. */
type Given<P extends Path> = NoQuery extends Query<P> ? [query?: Query<P>] : [query: Query<P>]

export function openPage(target: Target): void
export function openPage<P extends Path>(address: `/${P}`, ...[query]: Given<P>): void
export function openPage(to: Target | string, query?: object) {
  if (typeof to === 'string') openAddress(to, query)
  else openAddress(to.path, to.query)
}

let names: Partial<Record<string, string>> = {}

/** The table of names is long: it comes with that of all pages, once somebody has signed in. */
export function defineNames(table: typeof PATH_COLLECT) {
  names = table
}

const addressTo = (to: string) => names[to] ?? to

export function push<Name extends RouteName>(name: Name, ...[query]: Given<PathOf<Name>>) {
  openAddress(addressTo(name), query)
}

/** Opens a page in place of the one in sight. */
export function replace<To extends RouteName | `/${Path}`>(to: To, ...[query]: Given<PathOf<To>>) {
  replacePage(addressTo(to), query)
}

/** Opens a page to choose something; answers nothing when the user just goes back. */
export function choose<To extends RouteName | `/${Path}`>(
  to: To,
  ...[query]: Given<PathOf<To>>
): Promise<Result<PathOf<To>> | undefined> {
  return openForResult(addressTo(to), query)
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
