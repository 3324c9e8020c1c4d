import { themeValue } from '@/theme/palette'
import type { IconName } from '../icons/icons'

/** A colour of the theme as pictures and canvases need it, which don't know its names. */
export function plainColour(colour = 'var(--primary)') {
  const [, name] = /^var\((--[\w-]+)\)$/.exec(colour) ?? []
  return name ? themeValue(name as `--${string}`).trim() : colour
}

const shape = 'a12.5 12.5 0 0 1 12.5 12.5c0 7.5-7.5 13-12.5 19.5c-5-6.5-12.5-12-12.5-19.5a12.5 12.5 0 0 1 12.5-12.5z'

function signOf(icon?: IconName) {
  const symbol = icon && document.getElementById(`icon-${icon}`)
  if (!symbol) return '<circle cx="14" cy="14" r="4.5" fill="#fff"/>'
  return `<svg x="6" y="6" width="16" height="16" viewBox="${symbol.getAttribute('viewBox')}" color="#fff">${symbol.innerHTML}</svg>`
}

const drawn = new Map<string, string>()

/**
 * The address of a pin as a picture. A map moves at ease with hundreds of pictures on it, but not with as many drawings.
 * Where a text is to stand on it, it is empty.
 */
export function pinPicture(colour?: string, icon?: IconName, empty = false): string {
  const key = [colour, icon, empty].join()
  const known = drawn.get(key)
  if (known) return known
  const picture = `
    <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 28 36" stroke-linejoin="round">
      <path d="M14 2.5${shape}" fill="none" stroke="#101828" stroke-opacity=".18" stroke-width="3"/>
      <path d="M14 1.5${shape}" fill="${plainColour(colour)}" stroke="#fff" stroke-width="2"/>
      ${empty ? '' : signOf(icon)}
    </svg>`
  const address = `data:image/svg+xml,${encodeURIComponent(picture)}`
  drawn.set(key, address)
  return address
}
