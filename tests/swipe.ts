import type { Page } from '@playwright/test'

/** Moves a finger over the page to the left, at this height. */
export async function swipeLeft(page: Page, y: number) {
  const session = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...at: number[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: at.map((x) => ({ x, y })) })
  await touch('touchStart', 350)
  for (let x = 340; x > 60; x -= 20) await touch('touchMove', x)
  await touch('touchEnd')
}
