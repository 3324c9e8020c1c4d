import { createRequire } from 'node:module'
import type { IconifyJSON } from '@iconify-json/solar'
import type { Plugin } from 'vite'
import { functionIcons } from '../src/components/icons/functionIcons.ts'
import { icons } from '../src/components/icons/icons.ts'

const require = createRequire(import.meta.url)

const virtualModule = 'virtual:function-icon-sprite'
const fileName = 'function-icons.svg'

/**
 * Draws the icons into the page itself, where they stay when the connection is lost. The function icons are many, so
 * that signing in doesn't wait for them: they are a file, whose address a virtual module exports.
 */
export function iconSprite(): Plugin {
  let address = ''
  let building = false

  return {
    name: 'icon-sprite',
    configResolved({ base, command }) {
      address = base + fileName
      building = command === 'build'
    },
    transformIndexHtml: () => [
      { tag: 'svg', attrs: { style: 'display: none' }, children: symbolsOf(icons, 'icon-'), injectTo: 'body' }
    ],
    resolveId: (id) => (id === virtualModule ? `\0${id}` : undefined),
    load(id) {
      if (id !== `\0${virtualModule}`) return
      if (!building) return `export default ${JSON.stringify(address)}`
      const reference = this.emitFile({ type: 'asset', name: fileName, source: functionSprite() })
      return `export default import.meta.ROLLUP_FILE_URL_${reference}`
    },
    configureServer({ middlewares }) {
      middlewares.use(address, (_request, response) => {
        response.setHeader('Content-Type', 'image/svg+xml')
        response.end(functionSprite())
      })
    }
  }
}

function functionSprite() {
  const table: Record<string, string> = Object.assign({}, ...Object.values(functionIcons))
  return `<svg xmlns="http://www.w3.org/2000/svg">${symbolsOf(table)}</svg>`
}

function symbolsOf(table: Record<string, string>, prefix = '') {
  const symbols = Object.entries(table).map(([name, id]) => {
    const [set = '', icon = ''] = id.split(':')
    const { icons, width = 16, height = 16 }: IconifyJSON = require(`@iconify-json/${set}/icons.json`)
    const body = icons[icon]?.body
    if (!body) throw new Error(`The icon "${name}" asks for "${id}", which the icon set doesn't have`)
    // Nobody sees more than two decimals, and they are a quarter of what is sent.
    const drawing = body.replace(/(\.\d\d)\d+/g, '$1')
    return `<symbol id="${prefix}${name}" viewBox="0 0 ${width} ${height}">${drawing}</symbol>`
  })
  return symbols.join('')
}
