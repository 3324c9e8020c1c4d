import { onScopeDispose, watch } from 'vue'
import { usePageShown } from '@/platform/pages'
import { toast } from './feedback'
import type { RequestOptions } from './requests'

const longestPause = 30_000

/**
 * Asks again and again while the page is in sight: `pause` after each answer, and after failures a little later each
 * time. That the connection is lost is told once, until it is back.
 */
export function usePolling(ask: (options: RequestOptions) => Promise<unknown>, pause = 1000) {
  const shown = usePageShown()
  let stop = new AbortController()

  async function poll({ signal }: AbortController) {
    let failures = 0
    while (!signal.aborted) {
      const answered = await ask({ quiet: true, signal })
      if (signal.aborted) return
      if (!answered && !failures) toast('网络不给力，正在重新连接')
      failures = answered ? 0 : failures + 1
      await new Promise((resolve) => setTimeout(resolve, Math.min(pause * 2 ** failures, longestPause)))
    }
  }

  watch(
    shown,
    (now) => {
      stop.abort()
      stop = new AbortController()
      if (now) void poll(stop)
    },
    { immediate: true }
  )
  onScopeDispose(() => stop.abort())
}
