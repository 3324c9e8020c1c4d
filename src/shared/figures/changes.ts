import type { Change } from '@/components/charts/ChangeText.vue'
import type { PeriodType } from '@/core/periods'
import { asNumber } from '@/platform/figures'

/**
 * A change as the back end writes it, which has its sign or says aside which way the figure went. A number is in per
 * cent.
 */
export function changeOf(change: string | number | undefined, falls = false): Change {
  const value = asNumber(change)
  const text = typeof value === 'number' ? `${value}%` : (value ?? '')
  const [, sign, amount] = /^([+-]?)([\d.,]+)%?$/.exec(text) ?? []
  if (!amount || !parseFloat(amount)) return { text }
  const way = sign === '-' || (!sign && falls) ? 'down' : 'up'
  return { text: sign ? text : `${way === 'down' ? '-' : '+'}${text}`, way }
}

const since: Record<PeriodType, string> = { day: '较昨日', week: '较上周', month: '较上月', year: '较上一年' }

/** The same since the period before. */
export const changeSince = (type: PeriodType, ...change: Parameters<typeof changeOf>): Change => ({
  since: since[type],
  ...changeOf(...change)
})
