import { setNewMsg } from '@/core/badges'
import { toast } from '@/core/feedback'
import type { LoginData, SignInAnswer } from '@/core/operations'
import { myRequest } from '@/core/requests'
import {
  cid,
  clearLoginData,
  isExternalUnit,
  isShowModal,
  token,
  userId,
  userInfo,
  userName,
  userPhoneNumber
} from '@/core/session'
import { getDeviceInfo, getDeviceName } from '@/platform/device'
import { switchTab } from '@/platform/pages'
import { findClockInState } from '@/shared/punches/punch'

export async function getCommonLoginData<Data extends object>(loginData: Data) {
  return { ...loginData, deviceName: getDeviceName(), deviceInfo: await getDeviceInfo() }
}

export const login = (loginData: LoginData) =>
  myRequest('api/app/user/public/login/account', loginData, 'POST', true)

export async function afterLogin(answer: SignInAnswer, loginData: LoginData) {
  const { id, name, phoneNumber, avatar, loginName } = answer.user
  token.value = answer.jwt
  cid.value = loginData.cid
  userId.value = id
  userName.value = name
  // Only what the app reads: the reply may carry the password.
  userInfo.value = { id, name, phoneNumber, avatar, loginName }
  isShowModal.value = false
  isExternalUnit.value = answer.isExternalUnit
  userPhoneNumber.value = phoneNumber

  if (switchTab(answer.isExternalUnit ? '/pages/work/workIndex' : '/pages/massage/messageindex')) void setNewMsg()
  await findClockInState()
}

export async function logout() {
  const reply = await myRequest('api/app/user/logout', {}, 'POST')
  if (!reply.error) clearLoginData()
  else if (!reply.reported) toast(reply.msg)
}
