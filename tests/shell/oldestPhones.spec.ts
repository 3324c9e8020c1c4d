import { readdirSync, readFileSync } from 'node:fs'
import { entryOf, lackedBy, oldest } from '../../scripts/oldestPhones.mjs'
import { expect, test } from '../app.ts'

/** What the app asks for before it opens. It came with the oldest web views. */
const asked = [
  ['webview_android', 'Array.prototype.toSorted', entryOf('javascript', 'builtins', 'Array', 'toSorted')],
  ['safari_ios', 'CompressionStream', entryOf('api', 'CompressionStream')]
] as const

for (const [view, name, entry] of asked) {
  test(`a phone that is older than ${view} ${oldest[view]} is told so`, async ({ page }) => {
    expect(entry?.__compat?.support[view]).toMatchObject({ version_added: oldest[view] })
    await page.addInitScript(`delete ${name}`)
    await page.goto('/')
    await expect(page.getByRole('heading', { name: '手机的网页组件版本过低' })).toBeVisible()
  })
}

/**
 * What they do without, and nobody misses it: no page slides in, a long list takes its time, lines break where they must.
 * The rest is for a mouse or a printer, turns off what they lack, or is written by the build in their words, too.
 */
const spared =
  /^(@starting-style|content-visibility|contain-intrinsic-size|text-wrap|scrollbar-width|overflow-anchor|cursor|resize|print-color-adjust|user-select)\b/

function* partsOf(styles: string) {
  for (const [, rule = ''] of styles.matchAll(/@([a-z-]+)/g)) yield [`@${rule}`, entryOf('css', 'at-rules', rule)] as const
  for (const [, name = '', value = ''] of styles.matchAll(/(?<=[{;])([a-z][a-z-]+):([^;{}]+)(?=[;}])/g)) {
    const property = entryOf('css', 'properties', name)
    yield [name, property] as const
    for (const [word] of value.matchAll(/(?<![\w-])[a-z][a-z-]+(?![\w-])/g)) {
      yield [
        `${name}: ${word}`,
        property?.[word] ?? entryOf('css', 'types', word) ?? entryOf('css', 'types', 'color', word)
      ] as const
    }
  }
}

test('the oldest phones know the styles, but for what they can do without', () => {
  const folder = `${process.env.TEST_FOLDER}/app/assets/`
  const styles = readdirSync(folder).filter((name) => name.endsWith('.css'))
  const parts = styles.flatMap((name) => [...partsOf(readFileSync(folder + name, 'utf8'))])
  const unknown = parts.flatMap(([part, entry]) =>
    spared.test(part) ? [] : lackedBy(entry).map((view) => `${view} lacks ${part}`)
  )
  expect([...new Set(unknown)]).toEqual([])
})
