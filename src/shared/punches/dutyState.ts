import { createGlobalState } from '@vueuse/core'
import { shallowRef, watch } from 'vue'
import { askWhile } from '@/core/polling'
import { isLogin } from '@/core/session'
import { findClockInState } from './punch'

const firstPause = 5000
const longestPause = 5 * 60_000

/**
 * Whether somebody is on duty, the phone doesn't know after they have signed in, nor after it was closed: it asks until it
 * is answered.
 */
export const followDutyState = createGlobalState(() => {
  const isKnown = shallowRef(false)
  let pause = firstPause
  watch(isLogin, () => {
    isKnown.value = false
    pause = firstPause
  })
  askWhile(
    () => isLogin() && !isKnown.value,
    async (options) => {
      // With such pauses the answer may take its time.
      isKnown.value = Boolean(await findClockInState({ ...options, repeated: false }))
      pause = Math.min(pause * 2, longestPause)
      return pause
    }
  )
})
