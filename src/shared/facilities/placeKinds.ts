import type { Operations, PathWith, Received, Takes } from '@/core/operations'
import type { Place } from '@/core/points'
import type { ReplyEnvelope, RequestOptions } from '@/core/requests'
import type { UserRef } from '@/shared/people/people'
import type { ScenicSpot } from './facilities'

/** Asks for what can be chosen. */
type Choices = () => Promise<{ data?: Received<ScenicSpot>[] } | undefined>

/** One value of a record: it makes a row of the form with its check, and a line of the record's page. */
export interface PlaceRow<Saved extends string = string, Told extends string = string> {
  title: string
  /** The field in which it is saved. */
  name: Saved
  /** What it is called on the record's page, where that is another. */
  heading?: string
  /** The field that says it in words, where that is another. */
  told?: Told
  /** It is chosen from these. */
  options?: Choices
  /** It is a day. */
  dated?: boolean
  /** It is never to be read on the screen. */
  secret?: boolean
  placeholder?: string
  inputmode?: 'numeric'
  unit?: string
  /** It is needed. The words are for whoever has left it out. */
  required?: true | string
  /** Says what is wrong with the text. */
  check?: (text: string) => string | undefined
}

/** What is read of every kind of record beside its rows. */
export interface PlacedRecord extends Place {
  id: string
  image?: string
  intro?: string
  tagNames?: string[]
  managerId?: string
  managerName?: string
  managerList?: UserRef[]
  status?: string
  statusComment?: string
  /** The course of a line */
  points?: string
  [field: string]: unknown
}

export function textIn(record: Partial<PlacedRecord> | undefined, field: string): string {
  const value = record?.[field]
  return typeof value === 'string' || typeof value === 'number' ? `${value}` : ''
}

/**
 * Something that is registered where it stands: a table that makes its form, the checks and the page that shows it.
 */
export interface PlaceKind {
  load: (id: string, options?: RequestOptions) => Promise<ReplyEnvelope<PlacedRecord>>
  /** The operation that saves one, and where the user finds it then */
  save: PathWith<'MAKE'>
  list: PathWith<'GET'>
  /** In which field the list takes a text to look for */
  searched?: 'search' | 'searchFields'
  rows: readonly PlaceRow[]
  /** Who answers for it: saved as `managerId` if it is one, else as `managersIds`. */
  people?: { title: string; single?: boolean }
  tags?: { title: string; options: Choices }
  /** It has a description. */
  described?: boolean
  /** Its photos come from the album, too, or only from the camera. */
  photographed?: 'album' | 'camera'
  /** What the form has no row for, and what it is called: it is saved as it was read, unless there is something new. */
  carried?: Partial<Record<string, string>>
  /** While it is changed, the map's button leads back to where it was, not to the user. */
  staysPut?: boolean
  /** What its photos are called on its page, which then says, too, when there are none */
  gallery?: string
}

type ListOf<Save extends PathWith<'MAKE'>> = Operations[Save] extends { list: infer List extends PathWith<'GET'> }
  ? List
  : never

interface TypedKind<Save extends PathWith<'MAKE'>, Read> extends Omit<PlaceKind, 'load' | 'list' | 'rows' | 'carried'> {
  load: (id: string, options?: RequestOptions) => Promise<ReplyEnvelope<Read>>
  save: Save
  list: ListOf<Save>
  rows: readonly PlaceRow<keyof Takes<Save> & string, keyof Read & string>[]
  carried?: Partial<Record<keyof Takes<Save> & string, string>>
}

/** Holds the table to the fields that its operations know. */
export const placeKind = <Save extends PathWith<'MAKE'>, Read extends PlacedRecord>(kind: TypedKind<Save, Read>) =>
  kind satisfies PlaceKind

/** A record as it is read: with the words for what was chosen. */
export type Told<Form, Words extends string> = Omit<Form, 'id'> & Record<Words, string> & { id: string }
