import { dayText, timeText } from '@/core/dates'

/** How fine a date is chosen. Its text has the form of the back end: YYYY-MM-DD HH:MM, or the part of it that counts. */
export type DateKind = 'year' | 'month' | 'day' | 'minute' | 'time'

type Part = 'year' | 'month' | 'date' | 'hour' | 'minute'

const kinds: Record<DateKind, Part[]> = {
  year: ['year'],
  month: ['year', 'month'],
  day: ['year', 'month', 'date'],
  minute: ['year', 'month', 'date', 'hour', 'minute'],
  time: ['hour', 'minute']
}

const units: Record<Part, string> = { year: '年', month: '月', date: '日', hour: '时', minute: '分' }
const before: Record<Part, string> = { year: '', month: '-', date: '-', hour: ' ', minute: ':' }

/** The date's parts, without what is finer than the kind asks for. */
export const partsOf = (kind: DateKind, text: string) => text.split(/[- :]/).slice(0, kinds[kind].length)

export const textOf = (kind: DateKind, parts: string[]) =>
  parts.map((part, index) => (index ? before[kinds[kind][index]!] : '') + part).join('')

export function nowAs(kind: DateKind): string {
  const now = new Date()
  if (kind === 'time') return timeText(now).slice(0, 5)
  return textOf(kind, partsOf(kind, `${dayText(now)} ${timeText(now)}`))
}

/** From 60 years before today to 2 years after it. */
export function usualRange(kind: DateKind): [min: string, max: string] {
  if (kind === 'time') return ['00:00', '23:59']
  const [year, ...rest] = dayText(new Date()).split('-')
  const away = (years: number) => [Number(year) + years, ...rest].join('-')
  return [away(-60), away(2)]
}

function span(first: number, last: number): string[] {
  return Array.from({ length: last - first + 1 }, (_, index) => String(first + index).padStart(2, '0'))
}

function choicesOf(part: Part, [year, month]: string[], min: string, max: string): string[] {
  if (part === 'year') return span(parseInt(min), parseInt(max))
  if (part === 'month') return span(1, 12)
  if (part === 'date') return span(1, new Date(Number(year), Number(month), 0).getDate())
  return span(0, part === 'hour' ? 23 : 59)
}

/**
 * The wheels of a date picker that stands at the given parts, and those parts moved to the nearest ones that exist:
 * the 31st becomes the 28th when the month turns to February.
 */
export function dateWheels(kind: DateKind, wanted: string[], min: string, max: string) {
  const parts: string[] = []
  const columns = kinds[kind].map((part, index) => {
    const choices = choicesOf(part, parts, min, max).filter((choice) => {
      const date = textOf(kind, [...parts, choice])
      return date.slice(0, min.length) >= min.slice(0, date.length) && date.slice(0, max.length) <= max.slice(0, date.length)
    })
    const nearest = choices.findLast((choice) => choice <= (wanted[index] ?? '')) ?? choices[0]!
    parts.push(nearest)
    return choices.map((choice) => ({ value: choice, text: choice + units[part] }))
  })
  return { parts, columns }
}
