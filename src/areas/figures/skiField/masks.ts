/** Keeps that many characters at the start and at the end, but never more than half of them all. */
export function hideMiddle(text = '', start: number, end = 0): string {
  const last = Math.min(end, Math.floor(text.length / 2))
  const first = Math.min(start, Math.floor(text.length / 2) - last)
  return text.slice(0, first) + '*'.repeat(text.length - first - last) + text.slice(text.length - last)
}
