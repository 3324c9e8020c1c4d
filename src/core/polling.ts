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
 * Asks again and again while the page is in sight: `pause` after each answer, after failures a little later each time,
 * and at once when the connection is back. That it is lost is told once.
 */
export function usePolling(ask: (options: RequestOptions) => Promise<unknown>, pause = 1000) {
  const shown = usePageShown()
  const online = useOnline()
  let stop = new AbortController()
  let failures = 0

  async function poll({ signal }: AbortController) {
    while (!signal.aborted) {
      const answered = await ask({ quiet: true, signal, timeout })
      if (signal.aborted) return
      if (!answered && !failures) toast('网络不给力，正在重新连接')
      failures = answered ? 0 : failures + 1
      await new Promise((resolve) => setTimeout(resolve, spread(Math.min(pause * 2 ** failures, longestPause))))
    }
  }

  watch(
    [shown, online],
    ([wanted]) => {
      stop.abort()
      stop = new AbortController()
      if (wanted) void poll(stop)
    },
    { immediate: true }
  )
  onScopeDispose(() => stop.abort())
}
