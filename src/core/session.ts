import { computed, shallowRef, type Ref } from 'vue'
import { isAndroidApp } from '@/platform/device'
import { startOver } from '@/platform/pages'
import { getPushId } from '@/platform/push'
import { storedRef } from '@/platform/storage'
import { envConfig } from './environment'
import type { SignedInUser, WorkbenchCounters } from './operations'

export const token = storedRef<string>('token')
export const cid = storedRef<string>('cid')
export const userId = storedRef<string>('userId')
export const userName = storedRef<string>('userName')
export const userInfo = storedRef<SignedInUser>('userInfo')
export const userPhoneNumber = storedRef<string>('userphoneNumber')
export const isExternalUnit = storedRef<boolean>('isExternalUnit')
export const isClockIn = storedRef<boolean>('isClockIn')
export const isShowModal = storedRef<boolean>('isShowModal')
export const newMessageNumber = storedRef<WorkbenchCounters>('newMessageNumber')

export const isLogin = () => Boolean(token.value)

export const signInPage = '/pages/login/login'

/** Ends the session and leaves the sign-in page alone on the stack. */
export function clearLoginData() {
  isClockIn.value = false
  token.value = undefined
  cid.value = undefined
  newMessageNumber.value = undefined
  startOver(signInPage)
}

/** The id under which push messages reach this phone. */
export const getCid = async () =>
  isAndroidApp() && envConfig.runContext !== 'prod' ? envConfig.pushId : await getPushId()

/** Ends a session that was begun under another push id. */
export async function checkNeedReLogin() {
  const current = await getCid()
  if (current && cid.value && current !== cid.value) clearLoginData()
}

interface Owned<Value> {
  userId: string | undefined
  value: Value
}

function ownedBy<Value>(slot: Ref<Owned<Value> | undefined>, fallback: Value): Ref<Value> {
  return computed({
    get: () => (slot.value && slot.value.userId === userId.value ? slot.value.value : fallback),
    set: (value) => (slot.value = { userId: userId.value, value })
  })
}

/** A draft or history that outlives the app and that nobody but the person who made it sees. */
export function personalStoredRef<Value>(key: string, fallback: Value): Ref<Value> {
  return ownedBy(storedRef<Owned<Value>>(key), fallback)
}

/** The same for what is only remembered while the app runs. */
export function personalRef<Value>(fallback: Value): Ref<Value> {
  return ownedBy(shallowRef<Owned<Value>>(), fallback)
}
