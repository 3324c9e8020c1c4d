import { effectScope, onScopeDispose, watch } from 'vue'
import { useOnline } from '@/platform/network'
import { inForeground, usePageShown } from '@/platform/pages'
import { sleep } from '@/platform/sleep'
import { toast } from './feedback'
import type { FailedReply, RequestOptions } from './requests'
import { isLogin } from './session'
import { unbroken } from './unbroken'

const longestPause = 30_000
const pauseAfterFault = 5000
const pauseBetweenTries = 20_000

/** Adds jitter, so that several hundred phones don't return to a back end at the same moment. */
export const spread = (pause: number) => pause * (0.75 + Math.random() / 2)

/**
 * Asks again and again while that is wanted, after the pause that each turn answers, and at once when the connection is
 * back. Answers how to ask at once for another reason.
 */
export function askWhile(wanted: () => boolean, ask: (options: RequestOptions) => Promise<number>) {
  const online = useOnline()
  let stop = new AbortController()

  async function repeat({ signal }: AbortController) {
    while (!signal.aborted) {
      const pause = (await unbroken(() => ask({ quiet: true, repeated: true, signal }))) ?? pauseAfterFault
      await sleep(spread(pause))
    }
  }

  function askNow() {
    stop.abort()
    stop = new AbortController()
    if (wanted()) void repeat(stop)
  }

  watch([wanted, online], askNow, { immediate: true })
  onScopeDispose(() => stop.abort())
  return askNow
}

/**
 * The same for what leaves the phone by itself, whichever page is open, as long as some of it waits. The pause always ends:
 * phones don't tell of every net.
 */
export const sendWhile = (isWaiting: () => boolean, send: () => Promise<number | void>) =>
  effectScope(true).run(() => {
    const sendNow = askWhile(
      () => isLogin() && isWaiting(),
      async () => (await send()) ?? pauseBetweenTries
    )
    watch(inForeground, (isBack) => isBack && sendNow())
    return sendNow
  })!

type Reply = { error?: false } | FailedReply | undefined

/** The same while the page is in sight, after failures a little later each time. Why it failed is told once. */
export function usePolling(ask: (options: RequestOptions) => Promise<Reply>, pause = 1000) {
  const shown = usePageShown()
  let failures = 0

  askWhile(
    () => shown.value,
    async (options) => {
      const reply = await ask(options)
      if (options.signal?.aborted) return 0
      if (reply?.error && !reply.reported && !failures) toast(reply.lost ? '网络不给力，正在重新连接' : reply.msg)
      failures = reply?.error ? failures + 1 : 0
      return Math.min(pause * 2 ** failures, longestPause)
    }
  )
}
