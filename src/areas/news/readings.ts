import { useIdle, useIntervalFn } from '@vueuse/core'
import { sendWhile } from '@/core/polling'
import { myRequest } from '@/core/requests'
import { personalStoredRef } from '@/core/session'
import { usePageShown } from '@/platform/pages'
import { inOneWindow } from '@/platform/storage'

interface Reading {
  readonly chapterId: string
  readonly time?: number
  readonly refusals?: number
  /** When it is tried once more that was refused */
  readonly again?: number
}

/** They wait on the phone where there is no connection. */
const readings = personalStoredRef<readonly Reading[]>('readings', [])

const pause = 20_000
/** By then it has been refused for some six hours. */
const mostRefusals = 10

const isDue = ({ again = 0 }: Reading) => again < Date.now()

/**
 * Nobody can ask whether a reading has arrived, so what may have isn't sent again. To lose none for that, each waits until
 * the back end has just answered something else.
 */
async function sendNext() {
  if (!readings.value.some(isDue)) return pause
  const { error } = await myRequest('GET', 'api/app/study/studyApi/getUserChannel')
  const next = readings.value.find(isDue)
  if (error || !next) return pause
  readings.value = readings.value.filter((reading) => reading !== next)
  const { chapterId, time, refusals = 0 } = next
  const reply = await myRequest('GET', 'api/app/study/studyApi/read', { chapterId, time })
  if (reply.error && !reply.lost && !reply.reported && refusals < mostRefusals) {
    const again = Date.now() + pause * 2 ** refusals
    readings.value = [...readings.value, { chapterId, time, refusals: refusals + 1, again }]
  }
  return 0
}

sendWhile(
  () => readings.value.length > 0,
  () => inOneWindow('readings', sendNext)
)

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
