import type { Operations, Path } from '../src/core/operations'
import type { Person } from './people/people.ts'

type Text<Value> = Value extends undefined ? Value : Value extends string | number | boolean ? `${Value}` : string

/** A GET brings its values as text. */
type DataOf<Operation> = Operation extends { method: 'GET'; takes: infer Query }
  ? { [Key in keyof Query]: Text<Query[Key]> }
  : Operation extends { takes: infer Body }
    ? Body
    : never

export interface Call<P extends Path> {
  data: DataOf<Operations[P]>
  user: Person
  token: string
  now: Date
  /** Aborts a wait: the client has gone, or the records were reset. */
  signal: AbortSignal
}

/** What a handler answers whose reply has fields beside `data`. */
export class Envelope<Fields extends object> {
  readonly fields: Fields

  constructor(fields: Fields) {
    this.fields = fields
  }
}

type Answer<Operation extends { answers: unknown; beside: unknown }> = unknown extends Operation['beside']
  ? Operation['answers']
  : Envelope<{ data: Operation['answers'] } & Operation['beside']>

export type Handlers<P extends Path = Path> = {
  [Key in P]: (call: Call<Key>) => Answer<Operations[Key]> | Promise<Answer<Operations[Key]>>
}

/** Answers to some of the operations. Their paths say what each is given and has to answer. */
export const handlers = <P extends Path>(table: Handlers<P>): Handlers<P> => table

/** What a handler throws to refuse: the text is shown to the user. */
export class Refusal extends Error {
  readonly code: number

  constructor(message: string, code = 1) {
    super(message)
    this.code = code
  }
}

/** Says that somebody was faster. Pages show what has become of the record. */
export const outdated = '已有变动，请看最新内容'

/** Refuses whoever may not: allow(ticket.userId === user.id). */
export function allow(may: boolean, otherwise = '您没有操作权限'): asserts may {
  if (!may) throw new Refusal(otherwise)
}
