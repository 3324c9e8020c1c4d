/** What this font measures on an iPhone whose user hasn't changed the size of texts. */
const usual = 17
/** Pages hold together up to here. */
const largest = 1.5

/**
 * Android and browsers enlarge texts by themselves. iPhones tell the size that the user has set in this one font only, so
 * all others are enlarged by as much.
 */
export function followTextSize() {
  const isIPhone = CSS.supports('-webkit-touch-callout', 'none')
  if (!isIPhone) return
  const probe = document.createElement('span')
  probe.style.font = '-apple-system-body'
  document.body.append(probe)
  const scale = Math.min(parseFloat(getComputedStyle(probe).fontSize) / usual, largest)
  probe.remove()
  document.body.style.setProperty('-webkit-text-size-adjust', `${scale * 100}%`)
}
