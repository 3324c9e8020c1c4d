/** Whether the text holds anything but white space. */
export const hasText = (text: string | undefined) => Boolean(text?.trim())

/** A list of file addresses as records keep it: joined by commas. */
export const arrImage = (attachments: string | undefined | null) => (attachments ? attachments.split(',') : [])

export const joinIds = (records: readonly { id: string }[] = []) => records.map(({ id }) => id).join(',')

export const namesOf = (people: readonly { name?: string }[] = []) => people.flatMap(({ name }) => name || []).join('、')

declare const written: unique symbol

/** A text that holds the value as JSON, as pages are given objects. */
export type JsonText<Value> = string & { readonly [written]: Value }

/** Nothing where the text is missing or damaged. */
export function readJson<Value>(text: JsonText<Value> | undefined): Value | undefined {
  try {
    return (JSON.parse(text ?? '') as Value | null) ?? undefined
  } catch {
    return undefined
  }
}
