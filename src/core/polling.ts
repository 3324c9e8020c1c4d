import { onScopeDispose, watch } from 'vue'
import { useOnline } from '@/platform/network'
import { usePageShown } from '@/platform/pages'
import { toast } from './feedback'
import type { RequestOptions } from './requests'

const longestPause = 30_000
/** What is asked for again soon isn't waited for long. */
const timeout = 5000

/** Several hundred phones that have lost the same back end don't all come back to it at the same moment. */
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
      const pause = await ask({ quiet: true, signal, timeout })
      await new Promise((resolve) => setTimeout(resolve, spread(pause)))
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

/** The same while the page is in sight, after failures a little later each time. That the connection is lost is told once. */
export function usePolling(ask: (options: RequestOptions) => Promise<unknown>, pause = 1000) {
  const shown = usePageShown()
  let failures = 0

  askWhile(
    () => shown.value,
    async (options) => {
      const answered = await ask(options)
      if (options.signal?.aborted) return 0
      if (!answered && !failures) toast('网络不给力，正在重新连接')
      failures = answered ? 0 : failures + 1
      return Math.min(pause * 2 ** failures, longestPause)
    }
  )
}
