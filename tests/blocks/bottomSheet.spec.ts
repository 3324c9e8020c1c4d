/*
 * Draws a bottom sheet with finger gestures and checks where it comes to rest and when its rows
 * scroll instead. The test runs once for each kind of phone in the same browser: for the iPhone
 * the stylesheets are rewritten on their way to the page, and holdArea imitates its handling of
 * touches before each gesture.
 */
import { expect, open, test } from '../app.ts'

/** As on iPhones, an area that takes no touches stays still, unless the finger is on another one within it. */
function holdArea(finger: { x: number; y: number }) {
  const area = document.querySelector<HTMLElement>('.bottom-sheet .area')!
  let touched = document.elementFromPoint(finger.x, finger.y)
  // Counts an element only if it scrolls sideways: its overflow is not visible and its content is
  // wider than its box.
  const scrolls = (element: Element) =>
    getComputedStyle(element).overflow !== 'visible' && element.scrollWidth > element.clientWidth
  while (touched && touched !== area && !scrolls(touched)) touched = touched.parentElement
  // The climb ended at the area itself, so it is held still. Otherwise the inline style is removed
  // and the stylesheet decides again.
  area.style.overflow = touched === area ? 'hidden' : ''
}

for (const phone of ['Android', 'iPhone'])
  test(`on an ${phone} the finger draws the sheet up and down, and scrolls what it holds`, async ({ page, signIn }) => {
    // Set before the app is opened, since a route catches only requests that come after it.
    await page.route('**/*.css', async (route) => {
      const response = await route.fetch()
      const styles = await response.text()
      const ofIphones = /@supports ?\(-webkit-touch-callout: ?none\)/g
      // Every browser supports 'top: 0', so the rules meant for iPhones take effect here too.
      await route.fulfill({ response, body: phone === 'iPhone' ? styles.replace(ofIphones, '@supports (top: 0)') : styles })
    })
    await signIn('guard')
    await open(page, '/pages/developer/blocks?family=BottomSheet')
    const devtools = await page.context().newCDPSession(page)
    const drag = async (from: number, to: number) => {
      const finger = { x: 100, y: from }
      if (phone === 'iPhone') await page.evaluate(holdArea, finger)
      // The distance is negative for a finger that moves up: from 780 to 480 gives -300.
      await devtools.send('Input.synthesizeScrollGesture', { ...finger, yDistance: to - from })
    }
    const top = async () => Math.round((await page.getByRole('button', { name: /收起|展开/ }).boundingBox())!.y)
    const first = page.getByText('Row 1', { exact: true })

    // The sheet starts with its button at 544; drawn up, it stands at 99.
    await expect.poll(top).toBe(844 - 300)
    await drag(780, 480)
    await expect.poll(top).toBe(44 + 55)
    // The sheet is up already, so the same movement scrolls the rows and leaves the top at 99.
    await drag(700, 400)
    await expect(first).not.toBeInViewport()
    await expect.poll(top).toBe(44 + 55)
    await drag(400, 700)
    await expect(first).toBeInViewport()
    // By its handle
    await drag(110, 600)
    await expect.poll(top).toBe(844 - 300)

    await page.getByRole('button', { name: '展开' }).click()
    await expect.poll(top).toBe(44 + 55)
    await page.getByRole('button', { name: '收起' }).click()
    await expect.poll(top).toBe(844 - 300)
  })
