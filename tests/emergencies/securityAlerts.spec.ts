/*
 * Checks how a signed-in guard is alerted to calls for help by others, and what each button of the
 * alert does. `report` places a call at the back end in another person's name, and the open page
 * then has to learn of it by itself. The tests follow an alert through closing, silencing, reading
 * and a reload, next to a slow request, and on a small screen.
 */
import { backend, expect, open, test } from '../app.ts'

const report = (name: string) =>
  backend.ask(name, 'api/app/securityManagement/scenicSpotSecurityEventApi/save', {
    eventType: 'SOS',
    scenicSpotSecurityTypeId: '1'
  })

test('whoever is alerted puts it away until the app is next opened, silences it for good, or reads about it', async ({
  page,
  signIn
}) => {
  await signIn('guard')
  const alert = page.getByRole('alert')
  await report('赵建国')
  await expect(alert).toContainText('赵建国一键呼救')
  await alert.getByRole('button', { name: '关闭' }).click()
  await expect(alert).toHaveCount(0)

  await report('孙浩')
  await expect(alert).toContainText('孙浩一键呼救')
  // The wait starts before the click so that the response can't be missed. It is awaited before
  // the reload, which could otherwise cut the request off and bring 孙浩 back.
  const silenced = page.waitForResponse(/securityEventPushApi\/close/)
  await alert.getByRole('button', { name: '不再提示' }).click()
  await expect(alert).toHaveCount(0)
  await silenced

  await page.reload()
  // Closing lasted until the reload and silencing outlasts it, so the older call of the two is the
  // one that returns.
  await expect(alert).toContainText('赵建国一键呼救')
  await alert.getByRole('button', { name: '查看详情' }).click()
  await expect(page.getByRole('button', { name: '处理中' })).toBeVisible()
  await expect(alert).toHaveCount(0)
  await page.getByRole('button', { name: '处理中' }).click()
  await expect(page.getByText('响应该事件')).toBeVisible()

  await report('龙梅')
  await expect(alert).toContainText('龙梅一键呼救')
  // Closing an alert doesn't settle the call: it can still be opened from the list and responded
  // to.
  await alert.getByRole('button', { name: '关闭' }).click()
  await open(page, '/pages/security/recordList/recordList')
  await page.locator('.page.shown').getByText('龙梅').first().click()
  await page.getByRole('button', { name: '立即响应' }).click()
  await expect(page.locator('.page.shown').getByText('响应该事件')).toBeVisible()
})

test('whoever waits while something is sent can leave for an alert, and finds it sent', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/mine/mineList/feedback/addFeedback/addFeedback')
  await page.getByPlaceholder('请输入标题').fill('地图')
  await page.getByPlaceholder('请输入内容').fill('显示得太慢')
  await report('孙浩')
  const details = page.getByRole('alert').getByRole('button', { name: '查看详情' })
  // The alert has to be there before the form is sent, as the test leaves through it while the
  // request is pending.
  await expect(details).toBeVisible()

  const save = 'api/app/user/myCenterApi/save'
  // Four seconds leave time to see the loading sign and go to the alert before the answer comes.
  backend.behave(save, { delay: 4000 })
  const sent = page.waitForResponse(new RegExp(save))
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('加载中')).toBeVisible()
  await details.click()
  await expect(page.getByRole('button', { name: '处理中' })).toBeVisible()
  // The answer arrives while another page is in front, and the message is looked for after going
  // back.
  await sent
  await page.goBack()
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(page.getByText('地图')).toBeHidden()
})

test('nothing lies over the way to help, however many others need some', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 360, height: 640 })
  await signIn('guard')
  await report('赵建国')
  await open(page, '/pages/sos/sosindex')
  const shown = page.locator('.page.shown')
  const alert = shown.getByRole('alert')
  await expect(alert).toContainText('赵建国一键呼救')
  // Counts over the whole document, so a second alert on a page behind would be noticed.
  await expect(page.getByRole('alert')).toHaveCount(1)
  const kind = (name: string) => shown.getByRole('heading', { name }).first()
  // A trial click checks that the element can be reached and isn't covered, but doesn't press it,
  // so the page stays as it is.
  for (const name of ['消防救援', '反恐防暴', '自然灾害', '呼叫指挥中心']) await kind(name).click({ trial: true })
  await kind('游客救助').click()
  // A ratio of 1 asks for the whole text to be within the screen of 360 by 640.
  await expect(shown.getByText('长按4秒求救')).toBeInViewport({ ratio: 1 })
  await shown.getByText('指挥小组').click({ trial: true })
  await alert.getByRole('button', { name: '查看详情' }).click()
  await expect(shown.getByRole('button', { name: '处理中' })).toBeVisible()
})
