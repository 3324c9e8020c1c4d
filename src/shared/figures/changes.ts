import type { PeriodType } from '@/core/periods'
import type { Change } from './figures'

const since: Record<PeriodType, string> = { day: '较昨日', week: '较上周', month: '较上月', year: '较上一年' }

/** Some of the back end's changes have their sign, others say aside which way they went. */
export function changeSince(
  type: PeriodType,
  change: string | number | undefined,
  falls = String(change).startsWith('-')
): Change {
  const amount = String(change ?? '').replace(/^[+-]|%$/g, '')
  if (!amount) return { since: since[type] }
  const sign = Number(amount) === 0 ? '' : falls ? '-' : '+'
  return { since: since[type], text: `${sign}${amount}%`, falls: sign === '-' }
}
