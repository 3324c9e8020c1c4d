/*
 * Opens questions of several kinds and reads what each returned from the row 'Answer', where the
 * value follows the label. Besides the buttons it covers the other ways out and in: going back,
 * the keyboard, a hasty second tap, a sending that fails, and a camera that is played by a canvas.
 */
import { expect, open, test } from '../app.ts'

test.beforeEach(async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=Dialogs')
})

test('a question is answered by its buttons, and going back closes it and not the page', async ({ page }) => {
  const dialog = page.getByRole('dialog')
  const answer = page.locator('.form-row', { hasText: 'Answer' })
  await page.getByText("confirm('是否撤回')").click()
  await dialog.getByRole('button', { name: '确认' }).click()
  await expect(answer).toHaveText('Answertrue')

  await page.getByText("confirm('是否撤回')").click()
  await dialog.getByRole('button', { name: '取消' }).click()
  await expect(answer).toHaveText('Answerfalse')

  await page.getByText("confirm('是否撤回')").click()
  // Going back gives undefined, which callers can tell from the false of 取消.
  await page.goBack()
  await expect(dialog).toBeHidden()
  await expect(answer).toHaveText('Answerundefined')

  await page.getByText('askChoice').click()
  await dialog.getByText('从手机相册选择').click()
  await expect(answer).toHaveText('Answer从手机相册选择')
})

test('the keyboard stays in a dialog, leaves it by Esc, and goes on where it was', async ({ page }) => {
  const dialog = page.getByRole('dialog')
  const opener = page.getByRole('button', { name: "confirm('是否撤回')" })
  await opener.press('Enter')
  // Two steps on from the button the focus must not have reached the opener behind the dialog.
  // Once the dialog is closed, the opener has it again.
  await dialog.getByRole('button', { name: '确认' }).press('Tab')
  await page.keyboard.press('Tab')
  await expect(opener).not.toBeFocused()
  await page.keyboard.press('Escape')
  await expect(dialog).toBeHidden()
  await expect(opener).toBeFocused()
})

test('a typed text stays until it has arrived', async ({ page }) => {
  const text = page.getByPlaceholder('请输入驳回意见')
  const reject = page.getByRole('button', { name: '确认驳回' })
  await page.getByText('askText, the first try fails').click()
  await expect(text).toBeFocused()
  // Sent while empty, the question stays open with a toast, whose top must lie below the lower
  // edge of the button.
  await reject.click()
  const toast = (await page.getByText('驳回意见不能为空！').boundingBox())!
  const { y, height } = (await reject.boundingBox())!
  expect(toast.y, 'a toast leaves the question legible').toBeGreaterThan(y + height)

  await text.fill('班次没有人接')
  // The first try fails. If the second click counted as another try, that one would succeed and
  // close the question, and the text would be gone.
  await reject.dblclick()
  await expect(reject).toHaveAttribute('aria-busy', 'false')
  await expect(text).toHaveValue('班次没有人接')
  await reject.click()
  await expect(page.getByText('班次没有人接')).toBeVisible()
})

test('the second tap of a quick finger neither answers nor closes', async ({ page }) => {
  // The place is measured once, so the second tap falls on the same spot, where the dialog may be
  // by then.
  const { x, y } = (await page.getByText('askChoice').boundingBox())!
  await page.touchscreen.tap(x, y)
  await page.touchscreen.tap(x, y)
  // The choice can still be made, which shows that the second tap has neither answered nor closed
  // the question.
  await page.getByRole('dialog').getByText('拍照').click()
  await expect(page.getByText('Answer拍照')).toBeVisible()
})

test('a code is read by the camera, or typed where there is none', async ({ page }) => {
  const answer = page.locator('.form-row', { hasText: 'Answer' })
  await page.getByText('scanCode').click()
  await page.getByPlaceholder('请输入编码').fill('B2')
  await page.getByRole('button', { name: '确认' }).click()
  await expect(answer).toHaveText('AnswerB2')

  await page.evaluate(() => {
    const canvas = document.createElement('canvas')
    const paper = canvas.getContext('2d')!
    navigator.mediaDevices.getUserMedia = () => {
      // A captured canvas gives a new frame only when it is painted, so the code is drawn again
      // every 50 ms.
      setInterval(drawCode, 50)
      return Promise.resolve(canvas.captureStream())
    }

    function drawCode() {
      paper.fillStyle = '#fff'
      // A new canvas measures 300 by 150, so this whitens all of it. The first bar starts at 24 to
      // leave a white margin.
      paper.fillRect(0, 0, 300, 150)
      let x = 24
      // "A1" as the widths of bars and gaps.
      for (const [place, width] of [...'131131311131111311313113111131131131311'].entries()) {
        // Even places are black bars and odd ones white gaps, four pixels to a unit. The first bar
        // is 1 × 4 wide and the gap after it 3 × 4, so the next bar starts at 24 + 4 + 12 = 40.
        paper.fillStyle = place % 2 ? '#fff' : '#000'
        paper.fillRect(x, 25, Number(width) * 4, 100)
        x += Number(width) * 4
      }
    }
  })
  await page.getByText('scanCode').click()
  await expect(answer).toHaveText('AnswerA1')
})
