/*
 * Drives the contact card, the address book and the people picker in a browser against the test
 * backend. Calls need two people at once, so the first test signs in a second page, whose user
 * grants what the first one asks for. The backend's behave makes a single endpoint refuse or lose
 * its answer until it is called again with an empty object, and sent shows what reached it.
 */
import { accounts, personNamed } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'

const card = (name: string) => `/pages/addressList/userInfo/userInfo?id=${personNamed(name).id}`

test('a call is asked for, allowed, and then the number shows', async ({ page, context, signIn }) => {
  const other = await context.newPage()
  await Promise.all([signIn('guard'), signIn('technician', other)])
  const shown = page.locator('.page.shown')
  const their = other.locator('.page.shown')
  await open(page, card('陆海'))
  await shown.getByRole('button', { name: '打电话' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('申请已发送')).toBeVisible()

  await their.getByRole('button', { name: '工作通知' }).click()
  await their.getByText('王敏申请与您语音通话').click()
  const permission = their.getByRole('switch').first()
  // While the backend refuses, the switch must fall back to off, so that it never claims a
  // permission that was not saved.
  backend.behave('api/app/user/contactsApi/updateUserAuthority', { refuse: '系统繁忙' })
  await permission.click()
  await expect(other.getByText('系统繁忙')).toBeVisible()
  await expect(permission).not.toBeChecked()
  backend.behave('api/app/user/contactsApi/updateUserAuthority', {})
  await permission.click()
  await expect(permission).toBeChecked()

  await shown.getByRole('button', { name: '发消息' }).click()
  await shown.getByRole('button', { name: '更多', expanded: false }).click()
  await shown.getByRole('button', { name: '电话' }).click()
  // The number shows only now, after the permission was given; the same wish led to a request
  // before.
  await expect(page.getByText(`是否拨打电话：${accounts.technician.phoneNumber}`)).toBeVisible()
  await expect(permission).toBeChecked()
})

test('a star is given and taken on the card and in the list, and leaves the others', async ({ page, signIn }) => {
  await signIn('manager')
  const shown = page.locator('.page.shown')
  await open(page, '/pages/addressBook/addressBookIndex')
  await shown.getByRole('button', { name: '票务部' }).click()
  await shown.getByRole('button', { name: '蒋丽娟' }).click()
  backend.behave('api/app/user/contactsApi/saveStarUser', { lose: true })
  await shown.getByRole('button', { name: '标星' }).click()
  await expect(shown.getByRole('button', { name: '取消标星' })).toBeVisible()
  backend.behave('api/app/user/contactsApi/saveStarUser', {})
  // The list has exactly one entry, so the star was sent once even though this endpoint was told
  // to lose something.
  expect(backend.sent('api/app/user/contactsApi/saveStarUser')).toEqual([personNamed('蒋丽娟').id])
  await page.goBack()
  // Going back must find the department still unfolded, not a list built anew.
  await expect(shown.getByRole('button', { name: '票务部', expanded: true })).toBeVisible()

  await shown.getByRole('button', { name: '标星朋友' }).click()
  // The pattern counts just these three names; whoever else is listed doesn't matter. Taking the
  // tick from 王敏 then leaves two.
  await expect(shown.getByRole('button', { name: /沈致远|王敏|蒋丽娟/ })).toHaveCount(3)
  await shown.getByRole('button', { name: '添加' }).click()
  await shown.getByRole('checkbox', { name: /^王敏/ }).click()
  await shown.getByRole('button', { name: '确定' }).click()
  await expect(shown.getByRole('button', { name: /沈致远|王敏|蒋丽娟/ })).toHaveCount(2)
})

test('another unit is shown where it was chosen and wherever people are picked', async ({ page, signIn }) => {
  await signIn('manager')
  const shown = page.locator('.page.shown')
  await open(page, '/pages/addressBook/addressBookIndex')
  await shown.getByRole('button', { name: '云岭风景区 55' }).click()
  await shown.getByRole('button', { name: '安和物业' }).click()
  await expect(shown.getByRole('button', { name: '外包保洁组' })).toBeVisible()
  // The picker is opened by its own address, so the unit chosen in the address book must have been
  // remembered outside that page.
  await open(page, '/pages/pageCommon/addUser/addUser')
  await expect(shown.getByRole('checkbox', { name: '外包保洁组' })).toBeVisible()
})
