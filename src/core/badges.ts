import { computed, nextTick } from 'vue'
import { getResult } from './requests'
import { newMessageNumber } from './session'

const count = (value = 0) => Math.max(value, 0)

export const messageBadge = computed(() => count(newMessageNumber.value?.userTotalNum))

export const workbenchDot = computed(() => {
  const { securityEventTaskNum, workbenchMessageTotal } = newMessageNumber.value ?? {}
  return count(securityEventTaskNum) > 0 || count(workbenchMessageTotal) > 0
})

let asked = 0

async function ask(): Promise<boolean> {
  const question = (asked += 1)
  const reply = await getResult('api/app/functions/functionsApi/getWorkbenchMessageTotal', {}, { quiet: true })
  if (reply && question === asked) newMessageNumber.value = reply.data
  return Boolean(reply)
}

let next: Promise<boolean> | undefined

/**
 * Refreshes the counters behind badges and dots; answers whether they are fresh now. The app and the page in sight both
 * want that when the user comes back, and ask once.
 */
export function setNewMsg(): Promise<boolean> {
  next ??= nextTick().then(() => {
    next = undefined
    return ask()
  })
  return next
}
