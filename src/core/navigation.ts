import { closePages, openForResult, openPage, replacePage, type Query } from '@/platform/pages'
import { PATH_COLLECT, type RouteName } from './routeNames'

/** What the pages that are opened to choose something hand back, by route name. They add themselves. */
export interface PageResults {}

function pathOf(name: string): string | undefined {
  if (name in PATH_COLLECT) return PATH_COLLECT[name as RouteName]
  console.error('path的路径未设置在PATH_COLLECT中', name)
  return undefined
}

export function push(name: RouteName, params?: Query) {
  const path = pathOf(name)
  if (path) openPage(path, params)
}

export function replace(name: RouteName, params?: Query) {
  const path = pathOf(name)
  if (path) replacePage(path, params)
}

export function back(count = 1) {
  closePages(count)
}

/** Opens a page to choose something; answers nothing when the user just goes back. */
export function choose<Name extends RouteName & keyof PageResults>(
  name: Name,
  params?: Query
): Promise<PageResults[Name] | undefined> {
  return openForResult(PATH_COLLECT[name], params)
}
