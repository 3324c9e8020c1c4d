/*
 * Records two clips with the microphone that the test supplies, and follows playback by counting
 * the play and pause buttons. The second test supplies none and expects a message instead.
 */
import { expect, open, test } from '../app.ts'
import { giveMicrophone } from '../microphone.ts'

test('what was recorded can be heard, one thing at a time, and not beyond its page', async ({ page, signIn }) => {
  await giveMicrophone(page)
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=Sound')
  for (let clip = 0; clip < 2; clip += 1) {
    await page.getByRole('button', { name: '录音' }).click()
    // The click waits until the button's name shows the 3, so each clip has some length.
    await page.getByRole('button', { name: '停止 3' }).click()
  }
  const play = page.getByRole('button', { name: '播放' })
  const pause = page.getByRole('button', { name: '暂停' })
  await play.first().click()
  await expect(pause).toHaveCount(1)
  // While one clip plays, only the other still has a play button, so this locator fits a single
  // element.
  await play.click()
  await expect(pause).toHaveCount(1)
  await expect(page.getByText('播放结束')).toBeVisible()
  await expect(play).toHaveCount(2)

  await play.first().click()
  // Leaves while a clip is playing. Two play buttons on return mean that it stopped.
  await open(page, '/pages/developer/blocks')
  await page.goBack()
  await expect(play).toHaveCount(2)
})

test('without a microphone the user is told', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=Sound')
  await page.getByRole('button', { name: '录音' }).click()
  await expect(page.getByText('无法录音')).toBeVisible()
})
