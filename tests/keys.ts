import type { Page } from '@playwright/test'

/** The three keys of an Android phone lie over the page. So high are they, in px. */
const height = 48

export async function bringKeys(page: Page) {
  const screen = await page.context().newCDPSession(page)
  await screen.send('Emulation.setSafeAreaInsetsOverride', { insets: { bottom: height } })
}

/** Words and pictures that lie beneath them once everything is scrolled to its end. */
export const findUnderKeys = (page: Page) =>
  page.evaluate((height) => {
    const elements = [...document.querySelectorAll('.page.shown *:not(.leaflet-container *)')]
    for (const element of elements) element.scrollTop = element.scrollHeight - element.clientHeight

    const range = document.createRange()
    return elements.flatMap((element) => {
      const isPicture = element.matches('svg, img, canvas, input, textarea')
      const hasWords = [...element.childNodes].some((node) => node instanceof Text && node.data.trim())
      if (!isPicture && !hasWords) return []
      range.selectNodeContents(element)
      const { left, right, bottom } = (isPicture ? element : range).getBoundingClientRect()
      const lowest = Math.min(bottom, innerHeight) - 1
      const isUnder = lowest > innerHeight - height && element.contains(document.elementFromPoint((left + right) / 2, lowest))
      return isUnder ? [`under the keys: ${element.textContent?.trim() || element.outerHTML}`] : []
    })
  }, height)
