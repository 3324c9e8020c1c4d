import type { AxeResults, ElementContext, RunOptions } from 'axe-core'
import type { Page } from '@playwright/test'
import { createRequire } from 'node:module'

declare const axe: { run(context: ElementContext, options: RunOptions): Promise<AxeResults> }

/** What axe can't tell colours through. In a window that is hardly drawn, motion hardly comes to its end. */
const clearSight = `
  * { transition: none !important; animation: none !important }
  .leaflet-tile { mix-blend-mode: normal !important }
  ::before, ::after { background: none !important }`

/** Before the app is opened. */
export async function bringAxe(page: Page) {
  await page.addInitScript({ path: createRequire(import.meta.url).resolve('axe-core/axe.min.js') })
  await page.addInitScript((styles) => {
    const sheet = new CSSStyleSheet()
    sheet.replaceSync(styles)
    document.adoptedStyleSheets.push(sheet)
  }, clearSight)
}

/** As phones do it for whoever has set larger texts. */
export const enlargeText = (page: Page) => page.addStyleTag({ content: 'body { -webkit-text-size-adjust: 130% !important }' })

/** Texts of the shown page that are cut without an ellipsis, or lie over each other. */
export const findLostText = (page: Page) =>
  page.evaluate(() => {
    const shown = document.querySelector('.page.shown')
    if (!shown) return []
    interface Line {
      element: Element
      text: string
      box: DOMRect
    }

    const isMap = (element: Element) => Boolean(element.closest('.leaflet-container, canvas'))
    const isSeen = (element: Element) =>
      element.checkVisibility({ opacityProperty: true, visibilityProperty: true }) && !element.closest('[inert]')

    function* linesIn(root: Element): Generator<Line> {
      const texts = document.createTreeWalker(root, NodeFilter.SHOW_TEXT)
      while (texts.nextNode()) {
        const node = texts.currentNode
        const element = node.parentElement
        const text = node.textContent?.trim()
        if (!text || !element || element.closest('style, script') || isMap(element) || !isSeen(element)) continue
        const range = document.createRange()
        range.selectNodeContents(node)
        for (const { x, y, width, height } of range.getClientRects()) {
          // Letters fill the middle of their line.
          if (width > 2) yield { element, text, box: new DOMRect(x, y + height * 0.2, width, height * 0.6) }
        }
      }
    }

    /** Some of it is in sight, and the rest can't be scrolled to. */
    function isCut({ element, box }: Line) {
      for (let frame: Element | null = element; frame && frame !== shown; frame = frame.parentElement) {
        const { overflowX, overflowY, textOverflow, webkitLineClamp } = getComputedStyle(frame)
        if (textOverflow === 'ellipsis' || webkitLineClamp !== 'none') {
          // A tap shows all of it.
          const isPreview = frame.closest('button, .tappable')
          return !isPreview && (frame.scrollWidth > frame.clientWidth + 1 || frame.scrollHeight > frame.clientHeight + 4)
        }
        const { left, right, top, bottom } = frame.getBoundingClientRect()
        if (box.right < left || box.left > right || box.bottom < top || box.top > bottom) return false
        if (/auto|scroll/.test(overflowX + overflowY)) return false
        if (/hidden|clip/.test(overflowX) && (box.left < left - 1 || box.right > right + 1)) return true
        if (/hidden|clip/.test(overflowY) && (box.top < top - 1 || box.bottom > bottom + 1)) return true
      }
      return false
    }

    /** What of it isn't hidden behind an ellipsis. */
    function inSight({ element, box }: Line) {
      let { left, right, top, bottom } = box
      for (let frame: Element | null = element; frame && frame !== shown; frame = frame.parentElement) {
        if (!/hidden|clip/.test(getComputedStyle(frame).overflowX)) continue
        const edges = frame.getBoundingClientRect()
        left = Math.max(left, edges.left)
        right = Math.min(right, edges.right)
        top = Math.max(top, edges.top)
        bottom = Math.min(bottom, edges.bottom)
      }
      return { left, right, top, bottom }
    }

    /** What stays while the rest scrolls lies over it on purpose. */
    const layerOf = (element: Element) => {
      for (let layer: Element | null = element; layer && layer !== shown; layer = layer.parentElement) {
        const { position, overflowY } = getComputedStyle(layer)
        if (/fixed|sticky/.test(position) || /auto|scroll/.test(overflowY)) return layer
      }
      return shown
    }

    const lines = [...linesIn(shown)]
    const cut = lines.filter(isCut).map(({ text }) => `cut: ${text}`)
    const placed = lines.map((line) => ({ ...line, box: inSight(line), layer: layerOf(line.element) }))
    const covered = placed.flatMap((one, index) =>
      placed.slice(index + 1).flatMap((other) => {
        const wide = Math.min(one.box.right, other.box.right) - Math.max(one.box.left, other.box.left)
        const high = Math.min(one.box.bottom, other.box.bottom) - Math.max(one.box.top, other.box.top)
        const apart = one.text === other.text || one.layer !== other.layer || wide < 2 || high < 2
        return apart ? [] : [`over each other: ${one.text} | ${other.text}`]
      })
    )
    return [...new Set([...cut, ...covered])]
  })

/** What keeps people from reading or using the shown page, in the eyes of axe. */
export const findSeriousFaults = (page: Page) =>
  page.evaluate(async () => {
    const shown = document.querySelector('.page.shown')
    if (!shown) return []
    // axe can't tell what words on a gradient stand on: they have to be legible where it begins, as ours are palest there.
    for (const element of shown.querySelectorAll<HTMLElement>('*')) {
      const [, first] = getComputedStyle(element).backgroundImage.match(/gradient\(.*?(rgba?\(.*?\))/) ?? []
      if (first) element.style.background = first
    }
    // The head lies clear over a coloured area, which axe doesn't see.
    const { violations } = await axe.run(
      { include: shown, exclude: '.page-frame > .clear' },
      {
        resultTypes: ['violations'],
        // It looks for whole words, which Chinese doesn't set apart.
        rules: { 'label-content-name-mismatch': { enabled: false } }
      }
    )
    return violations
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .map(({ id, nodes: [first] }) => `${id}: ${first?.html.replace(/ data-v-\w+=""/g, '')} ${first?.any[0]?.message ?? ''}`)
  })
