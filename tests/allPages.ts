import { readdirSync } from 'node:fs'
import { runnerImport } from 'vite'
import { tabs } from '../src/core/tabs.ts'
import config from '../vite.config.ts'
import { pageQueries } from './pageQueries.ts'

/** The paths of all pages, or of one area's. Tabs come last: other pages don't lie over them. */
export async function findPaths(area = ''): Promise<string[]> {
  const folder = `./src/areas/${area}`
  const tables = area ? readdirSync(folder, { recursive: true, encoding: 'utf8' }) : ['routes.ts']
  const imports = tables
    .filter((file) => file.endsWith('routes.ts'))
    .map((file) => runnerImport<{ routes: object }>(`${folder}/${file}`, config))
  const paths = (await Promise.all(imports)).flatMap(({ module }) => Object.keys(module.routes))
  const place = (path: string) => tabs.findIndex((tab) => tab.path === path)
  return paths.filter((path) => !path.startsWith('pages/developer/')).sort((one, other) => place(one) - place(other))
}

/** With a query that suits the page. */
export function addressOf(path: string): string {
  const query = Object.entries(pageQueries[path as keyof typeof pageQueries] ?? {}).map(([key, value]) => {
    const text = typeof value === 'string' ? value : JSON.stringify(value)
    return `${key}=${encodeURIComponent(text)}`
  })
  return `/${path}?${query.join('&')}`
}
