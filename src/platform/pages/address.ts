export type PageQuery = Readonly<Record<string, string | undefined>>

/** Longer texts stay out of it, as browsers limit addresses. */
const longestInAddress = 10_000

/** The query as the page reads it. What is missing is left out. */
export function textsOf(query: object = {}): Record<string, string> {
  return Object.fromEntries(
    Object.entries(query)
      .filter(([, value]) => value !== undefined && value !== null)
      .map(([key, value]) => [key, typeof value === 'object' ? JSON.stringify(value) : String(value)])
  )
}

/** Appends the query to an address that may already carry one, but for what is to stay out of it. */
export function addressOf(address: string, query: Record<string, string>, unwritten: readonly string[] = []): string {
  const entries = Object.entries(query)
    .filter(([key, text]) => text.length <= longestInAddress && !unwritten.includes(key))
    .map(([key, text]) => `${encodeURIComponent(key)}=${encodeURIComponent(text)}`)
  if (!entries.length) return address
  return address + (address.includes('?') ? '&' : '?') + entries.join('&')
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    // A link typed by hand may hold a lone "%".
    return text
  }
}

export function parseAddress(address: string): { path: string; query: PageQuery } {
  const start = address.indexOf('?')
  const path = (start < 0 ? address : address.slice(0, start)).replace(/^\//, '')
  const query: Record<string, string> = {}
  const text = start < 0 ? '' : address.slice(start + 1)
  for (const entry of text.split('&').filter(Boolean)) {
    const equals = entry.indexOf('=')
    const key = equals < 0 ? entry : entry.slice(0, equals)
    query[decoded(key)] = equals < 0 ? '' : decoded(entry.slice(equals + 1))
  }
  return { path, query }
}
