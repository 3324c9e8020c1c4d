import { createGlobalState, useIdle, useIntervalFn } from '@vueuse/core'
import { askWhile } from '@/core/polling'
import { myRequest } from '@/core/requests'
import { isLogin, personalStoredRef } from '@/core/session'
import { usePageShown } from '@/platform/pages'
import { inOneWindow } from '@/platform/storage'

interface Reading {
  readonly chapterId: string
  readonly time?: number
  readonly refused?: boolean
}

/** They wait on the phone where there is no connection. */
const readings = personalStoredRef<readonly Reading[]>('readings', [])

/**
 * Nobody can ask whether a reading has arrived, so what may have isn't sent again. To lose none for that, each waits until
 * the back end has just answered something else.
 */
async function sendFirst() {
  const { error } = await myRequest('GET', 'api/app/study/studyApi/getUserChannel')
  if (error) return 20_000
  const [first, ...others] = readings.value
  if (!first) return 0
  readings.value = others
  const { chapterId, time, refused } = first
  const reply = await myRequest('GET', 'api/app/study/studyApi/read', { chapterId, time })
  if (!reply.error || reply.lost || reply.reported || refused) return 0
  readings.value = [...readings.value, { ...first, refused: true }]
  return 20_000
}

createGlobalState(() =>
  askWhile(
    () => isLogin() && readings.value.length > 0,
    () => inOneWindow('readings', sendFirst)
  )
)()

/** Tells that the video of an article was started or paused in a list, or for how many seconds the article was read. */
export function reportRead(chapterId: string, time?: number) {
  readings.value = [...readings.value, { chapterId, time }]
}

/** Answers for how many seconds the page has been read. One that lies open through the night isn't. */
export function useReadingTime(): () => number {
  const shown = usePageShown()
  const { idle } = useIdle(10 * 60_000)
  let halfSeconds = 0
  useIntervalFn(() => {
    if (shown.value && !idle.value) halfSeconds += 1
  }, 500)
  return () => Math.round(halfSeconds / 2)
}
