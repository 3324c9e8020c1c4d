/** A part as a share of the whole, in per cent: whole, or with two decimals. Of nothing it is 0%. */
export function formatRatio(value: number | string | undefined = 0, total: number | string | undefined = 0): string {
  const share = (Number(value) / Number(total)) * 100
  if (!Number.isFinite(share)) return '0%'
  return `${Number.isInteger(share) ? share : share.toFixed(2)}%`
}

const grouped = new Intl.NumberFormat('en')

/** A number as 12,846. What the back end has put into words stays. */
export const formatCount = (value: number | string | undefined) => (typeof value === 'number' ? grouped.format(value) : value)
