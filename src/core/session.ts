import { computed, shallowRef, watch, type Ref } from 'vue'
import { dropPagesAside, forgetPages, startOver, startOverMeanwhile } from '@/platform/pages'
import { storedRef } from '@/platform/storage'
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
  if (!isLogin()) startOver(signInPage)
  isClockIn.value = false
  cid.value = undefined
  newMessageNumber.value = undefined
  token.value = undefined
}

// Another window of the browser may have ended the session. What its user had open waits for them, and for nobody else.
watch(
  isLogin,
  (signedIn) => {
    if (signedIn) return
    forgetPages()
    startOverMeanwhile(signInPage)
  },
  { flush: 'sync' }
)
watch(
  userId,
  () => {
    dropPagesAside()
    // A window that slept finds somebody else signed in, and never heard that nobody was.
    if (isLogin()) startOver(signInPage)
  },
  { flush: 'sync' }
)

/** Each user's own value. On a phone that several people use, nobody sees or wipes that of another. */
function ownedBy<Value>(values: Ref<Record<string, Value> | undefined>, fallback: Value): Ref<Value> {
  const owner = () => userId.value ?? ''
  return computed({
    get: () => values.value?.[owner()] ?? fallback,
    set(value) {
      const everybodys = { ...values.value, [owner()]: value }
      const isOver = Object.values(everybodys).every((each) => each === undefined)
      values.value = isOver ? undefined : everybodys
    }
  })
}

/** A draft or history that outlives the app. */
export function personalStoredRef<Value>(key: string, fallback: Value): Ref<Value> {
  return ownedBy(storedRef<Record<string, Value>>(key), fallback)
}

/** The same for what is only remembered while the app runs. */
export function personalRef<Value>(fallback: Value): Ref<Value> {
  return ownedBy(shallowRef<Record<string, Value>>(), fallback)
}

const seen = storedRef<Record<string, { value: unknown }>>('lastSeen', { replaceable: true })
watch(token, () => (seen.value = undefined), { flush: 'sync' })

/** What a page showed last, to show it at once the next time. It goes with the session, however that ends. */
export function lastSeen<Value>(name: string): Ref<Value | undefined> {
  return computed({
    get: () => seen.value?.[name]?.value as Value | undefined,
    set: (value) => (seen.value = { ...seen.value, [name]: { value } })
  })
}
