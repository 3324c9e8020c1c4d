import { createRequire } from 'node:module'
import type { IconifyJSON } from '@iconify-json/solar'
import type { Plugin } from 'vite'
import { functionIcons } from '../src/components/icons/functionIcons.ts'
import { icons } from '../src/components/icons/icons.ts'

const require = createRequire(import.meta.url)

/** What each virtual module points to. The function icons are many, so signing in doesn't wait for them. */
const sprites: Record<string, { file: string; icons: Record<string, string> }> = {
  'virtual:icon-sprite': { file: 'icons.svg', icons },
  'virtual:function-icon-sprite': {
    file: 'function-icons.svg',
    icons: Object.assign({}, ...Object.values(functionIcons))
  }
}

/** Makes one SVG file of each table of icons; the module's default export is the file's address. */
export function iconSprite(): Plugin {
  let base = '/'
  let building = false

  return {
    name: 'icon-sprite',
    configResolved(config) {
      base = config.base
      building = config.command === 'build'
    },
    resolveId: id => id in sprites ? `\0${id}` : undefined,
    load(id) {
      const sprite = sprites[id.slice(1)]
      if (!sprite) return
      if (!building) return `export default ${JSON.stringify(base + sprite.file)}`
      const reference = this.emitFile({ type: 'asset', name: sprite.file, source: draw(sprite.icons) })
      return `export default import.meta.ROLLUP_FILE_URL_${reference}`
    },
    configureServer(server) {
      for (const sprite of Object.values(sprites)) {
        server.middlewares.use(base + sprite.file, (_request, response) => {
          response.setHeader('Content-Type', 'image/svg+xml')
          response.end(draw(sprite.icons))
        })
      }
    }
  }
}

function draw(table: Record<string, string>) {
  const symbols = Object.entries(table).map(([name, id]) => {
    const [prefix, icon = ''] = id.split(':')
    const set: IconifyJSON = require(`@iconify-json/${prefix}/icons.json`)
    const body = set.icons[icon]?.body
    if (!body) throw new Error(`The icon "${name}" asks for "${id}", which the icon set doesn't have`)
    return `<symbol id="${name}" viewBox="0 0 ${set.width ?? 16} ${set.height ?? 16}">${body}</symbol>`
  })
  return `<svg xmlns="http://www.w3.org/2000/svg">${symbols.join('')}</svg>`
}
