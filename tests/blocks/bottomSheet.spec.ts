import { expect, open, test } from '../app.ts'

test('the finger draws the sheet up and down, and scrolls what it holds', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=BottomSheet')
  const devtools = await page.context().newCDPSession(page)
  const drag = (from: number, to: number) =>
    devtools.send('Input.synthesizeScrollGesture', { x: 100, y: from, yDistance: to - from })
  const top = async () => Math.round((await page.getByRole('button', { name: /收起|展开/ }).boundingBox())!.y)
  const first = page.getByText('Row 1', { exact: true })

  await expect.poll(top).toBe(844 - 300)
  await drag(780, 480)
  await expect.poll(top).toBe(44 + 55)
  await drag(700, 400)
  await expect(first).not.toBeInViewport()
  await expect.poll(top).toBe(44 + 55)
  await drag(400, 700)
  await expect(first).toBeInViewport()
  await drag(300, 700)
  await expect.poll(top).toBe(844 - 300)

  await page.getByRole('button', { name: '展开' }).click()
  await expect.poll(top).toBe(44 + 55)
  await page.getByRole('button', { name: '收起' }).click()
  await expect.poll(top).toBe(844 - 300)
})
