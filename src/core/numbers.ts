import { asNumber } from '../platform/figures.ts'

/** What figures come to, also where they are written as text. Missing ones add nothing. */
export const sumOf = (figures: readonly (number | string | undefined)[]) =>
  figures.reduce<number>((sum, figure = 0) => sum + Number(figure), 0)

/**
 * A part as a share of the whole, in per cent: whole, or with two decimals, unless there is to be another number of them.
 * Of nothing it is 0%.
 */
export function formatRatio(value: number | string = 0, total: number | string = 0, decimals?: number): string {
  // In this order whole shares stay whole.
  const share = (100 * Number(value)) / Number(total)
  if (!Number.isFinite(share)) return '0%'
  return `${share.toFixed(decimals ?? (Number.isInteger(share) ? 0 : 2))}%`
}

const grouped = new Intl.NumberFormat('en')

/** A number as 12,846. What the back end has put into words stays. */
export function formatCount(value: number | string | undefined) {
  const count = asNumber(value)
  return typeof count === 'number' ? grouped.format(count) : count
}

export const yuan = (amount: number | undefined) => (amount === undefined ? undefined : `¥${formatCount(amount)}`)

/** A count as badges write it. */
export const countText = (count: number) => (count > 99 ? '99+' : String(count))

/** The digits of a number, with zeros in front up to the width. */
export const formatNumber = (value: number, width: number) => [...String(value).padStart(width, '0')]

const rounded = new Intl.NumberFormat('zh-CN', { notation: 'compact', maximumFractionDigits: 2 })

/** A large number in few signs, as 1.5万, for the edge of a chart. */
export const formatRound = (value: number) => rounded.format(value)
