import { nextTick } from 'vue'
import { toast } from '@/core/feedback'
import type { LoginData, Received, SignInAnswer } from '@/core/operations'
import { myRequest, type RequestOptions } from '@/core/requests'
import {
  cid,
  clearLoginData,
  isExternalUnit,
  isLogin,
  isShowModal,
  token,
  userId,
  userInfo,
  userName,
  userPhoneNumber
} from '@/core/session'
import { masked } from '@/core/waiting'
import { getDeviceInfo, getDeviceName } from '@/platform/device'
import { dropPagesAside } from '@/platform/pages'

export async function getCommonLoginData<Data extends object>(loginData: Data) {
  return { ...loginData, deviceName: getDeviceName(), deviceInfo: await getDeviceInfo() }
}

export const login = (loginData: LoginData) =>
  myRequest('POST', 'api/app/user/public/login/account', loginData, { masked: true })

/** Whether the password is known to be the user's */
export async function tryPassword(password: string, options: RequestOptions) {
  const loginData = await getCommonLoginData({ username: userPhoneNumber.value, password })
  const { error } = await myRequest('POST', 'api/app/user/public/login/account', loginData, options)
  return { data: !error }
}

export async function afterLogin(answer: Received<SignInAnswer> | undefined, loginData: LoginData) {
  if (!answer?.jwt || !answer.user) return toast('登录失败，请稍后再试')
  const { id, name, phoneNumber, avatar, loginName } = answer.user
  if (isLogin()) clearLoginData()
  // What somebody else had open goes while the phone is still theirs.
  if (id !== userId.value) dropPagesAside()
  await nextTick()
  cid.value = loginData.cid
  userId.value = id
  userName.value = name
  // Only what the app reads: the reply may carry the password.
  userInfo.value = { id, name, phoneNumber, avatar, loginName }
  isShowModal.value = false
  isExternalUnit.value = answer.isExternalUnit
  userPhoneNumber.value = phoneNumber
  // Comes last, as other windows of the browser hear of one value after the other.
  token.value = answer.jwt
}

function signOut() {
  clearLoginData()
  dropPagesAside()
}

/** Ends the session here at once, and on the back end as soon as that hears of it. */
export function endSession() {
  void myRequest('POST', 'api/app/user/logout')
  signOut()
}

export async function logout() {
  const reply = await masked(myRequest('POST', 'api/app/user/logout'), { text: '正在退出' })
  if (reply?.error && !reply.reported) toast(reply.msg)
  if (reply && !reply.error) signOut()
}
