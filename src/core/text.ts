/** Whether the text holds anything but white space. */
export const hasText = (text: string | undefined) => Boolean(text?.trim())

/** A list of file addresses as records keep it: joined by commas. */
export const arrImage = (attachments: string | undefined | null) => (attachments ? attachments.split(',') : [])

export const joinIds = (records: readonly { id: string }[] = []) => records.map(({ id }) => id).join(',')

/** The digits of a number, with zeros in front up to the width. */
export const formatNumber = (value: number, width: number) => [...String(value).padStart(width, '0')]

/** A count as badges write it. */
export const countText = (count: number) => (count > 99 ? '99+' : String(count))

/** What a page was given as JSON; nothing where that is missing or damaged. */
export function readJson<Value>(text: string | undefined): Value | undefined {
  try {
    return (JSON.parse(text ?? '') as Value | null) ?? undefined
  } catch {
    return undefined
  }
}
