import { toValue, type MaybeRefOrGetter, type Ref } from 'vue'
import { timeouts } from './environment'
import type { Answers, Beside, MakerOf, PathWith, Received, Takes } from './operations'
import { exchange, myRequest, transportTexts, type RequestOptions } from './requests'
import { userName } from './session'
import {
  deliver,
  done,
  isDone,
  recall,
  silenceOf,
  userHere,
  type Finding,
  type Good,
  type NotFound,
  type SendingOptions
} from './sending'

type RowIn<Answer> = Answer extends readonly (infer Row)[]
  ? Row
  : Answer extends { content?: readonly (infer Row)[] }
    ? Row
    : never

type Rows<Row> = readonly Row[] | 'unreachable' | 'untold'

/** Where the records turn up that the user makes */
export interface RecordList<List, Row> {
  path: List
  question: () => object
  read: (question: object, options?: RequestOptions) => Promise<Rows<Row>>
  /** What it held when it was read last */
  known?: { question: object; rows: Promise<Rows<Row>> }
}

/** Some lists stand in the reply beside its data. */
type RowOf<List extends PathWith<'GET'>> = RowIn<Received<Answers<List>>> | RowIn<Received<Beside<List>>>

/**
 * A list, or what an answer has of such records elsewhere, as the replies inside a notice. The query may follow from what
 * the form says, as the day of a meeting.
 */
export function listOf<List extends PathWith<'GET'>, Row extends object = Extract<RowOf<List>, object>>(
  path: List,
  query: MaybeRefOrGetter<Takes<List>>,
  rowsIn: (data: Received<Answers<List>>) => readonly Row[] | undefined = (data) =>
    (data && typeof data === 'object' && 'content' in data ? data.content : data) as readonly Row[]
): RecordList<List, Row> {
  return {
    path,
    question: () => toValue(query),
    async read(question, options) {
      const reply = await myRequest('GET', path, question as Takes<List>, { timeout: timeouts.whileStanding, ...options })
      if (reply.error) return silenceOf(reply)
      const rows = rowsIn(reply.data ?? reply)
      // What can't be read doesn't say that nothing is there.
      return Array.isArray(rows) ? rows : 'untold'
    }
  }
}

const knownOf = <Row>({ known }: RecordList<unknown, Row>, question: object) =>
  known && JSON.stringify(known.question) === JSON.stringify(question) ? known.rows : undefined

/** Reads what is there while the user still writes, so that nobody waits for it. */
export function readAhead<Row>(list: RecordList<unknown, Row>) {
  const question = list.question()
  if (!knownOf(list, question)) list.known = { question, rows: list.read(question) }
}

/** What tells a record from the others: its id, or all it says where it has none. */
const keyOf = (row: object & { id?: unknown }) => JSON.stringify(row.id ?? row)

function newIn<Row extends object>(rows: readonly Row[], before: readonly string[]): Row[] {
  const left = [...before]
  return rows.filter((row) => {
    const place = left.indexOf(keyOf(row))
    if (place >= 0) left.splice(place, 1)
    return place < 0
  })
}

const place = ['latitude', 'longitude', 'address']
/** Positions are rounded, and files get other addresses. */
const isUnlike = (field: string) => place.includes(field) || /^id$|image$|url$/i.test(field)
const startsWithDay = /^\d{4}-\d\d-\d\d/

/** Back ends write moments shorter or longer, and numbers as text. */
function agree(sent: unknown, stored: unknown): boolean {
  const isText = (value: unknown) => typeof value === 'string' || typeof value === 'number'
  if (!isText(sent) || !isText(stored)) return true
  const [one, other] = [`${sent}`.trim(), `${stored}`.trim()]
  if (startsWithDay.test(one) && startsWithDay.test(other)) return one.startsWith(other) || other.startsWith(one)
  return one === other || (one !== '' && Number(one) === Number(other))
}

/** Whether a record says what was sent, as far as the two have the same fields. */
export const says = (record: object, sent: object): boolean =>
  Object.entries(sent).every(([field, value]) => isUnlike(field) || agree(value, record[field as never]))

/** The same where others write the like: the field tells whose words a record has. */
export const saysOwn =
  <Writer extends string>(writer: Writer) =>
  (record: Record<Writer, string | undefined>, sent: object) =>
    record[writer] === userName.value && says(record, sent)

/** A submission that nobody has answered for */
export interface Doubt {
  request: unknown
  /** What the list is asked for that will hold the record. */
  question: object
  /** What it held before, unless it can't tell. */
  before?: readonly string[]
}

type Match = boolean | object | undefined

export interface MakingOptions<Request, Row> extends SendingOptions {
  /**
   * Whether a record is what was sent, where the two have other names for it. May answer the record as a good answer would
   * have it, and nothing where that can't be read now.
   */
  says?: (record: Row, sent: Request) => Match | Promise<Match>
  /** It tells where the user stands, and when: to stand elsewhere by now makes no other record of it. */
  fromHere?: boolean
  /** Where numbers add up: takes what has arrived off the form, and answers what is left to be sent. */
  rest?: (arrived: Request) => Request | undefined
}

const withoutHere = (field: string, value: unknown) => ([...place, 'day', 'time'].includes(field) ? undefined : value)

/** Saves a record anew that is there already. To do that twice is to do it once. */
export function changeRecord<P extends PathWith<'MAKE'>>(
  path: P,
  record: Takes<P> & { id: string },
  options: SendingOptions = {}
): Promise<Good<P> | undefined> {
  const sendAgain = async (again: RequestOptions): Promise<Finding<P>> => {
    const reply = await exchange('POST', path, record, again)
    return reply.error ? 'missing' : (reply as Good<P>)
  }
  const delivery = { method: 'POST', path, data: record, find: sendAgain, setDoubt() {} } as const
  return deliver<P>(delivery, userHere(options), options.timeout)
}

/** Looks for what was sent among the records that the list didn't hold before. */
export async function findRecord<Request, Row extends object>(
  list: RecordList<unknown, Row>,
  { request, question, before }: Doubt,
  isIt: NonNullable<MakingOptions<Request, Row>['says']>,
  lookUp: RequestOptions
): Promise<object | NotFound> {
  const rows = await list.read(question, lookUp)
  if (typeof rows === 'string') return rows
  list.known = { question, rows: Promise.resolve(rows) }
  const matches = await Promise.all(
    newIn(rows, before ?? []).map(async (row) => {
      const match = await isIt(row, request as Request)
      return match === true ? row : match
    })
  )
  const found = matches.find((match) => typeof match === 'object')
  if (found) return before ? found : 'untold'
  return matches.includes(undefined) ? 'unreachable' : 'missing'
}

/** What the list held when it was read last, unless that is still to come: whoever needs help doesn't wait for it. */
export async function alreadyIn<Row extends object>({ known }: RecordList<unknown, Row>): Promise<string[] | undefined> {
  const rows = known && (await Promise.race([known.rows, Promise.resolve(undefined)]))
  return typeof rows === 'object' ? rows.map(keyOf) : undefined
}

const isStored = (record: object): record is { id: string } => 'id' in record && Boolean(record.id)

/**
 * Makes a record, and no second one where the answer to the first got lost: it is looked for among those that the list
 * didn't hold before. The doubt outlives the app, together with what would else be sent again. Answers nothing where the
 * user has been told why not.
 */
export async function makeRecord<List extends PathWith<'GET'>, Row extends object, P extends MakerOf<List>>(
  path: P,
  request: Takes<P>,
  list: RecordList<List, Row>,
  doubt: Ref<Doubt | undefined>,
  options: MakingOptions<Takes<P>, Row> = {}
): Promise<Good<P> | undefined> {
  if (isStored(request)) return changeRecord(path, request, options)
  const user = userHere(options)

  async function find(doubt: Doubt, lookUp: RequestOptions): Promise<Finding<P>> {
    const found = await findRecord<Takes<P>, Row>(list, doubt, options.says ?? says, lookUp)
    return typeof found === 'object' ? done<P>(found) : found
  }

  const settle = (reply: Good<P>) => {
    doubt.value = undefined
    return reply
  }

  const earlier = doubt.value
  const arrived = !earlier || (await recall<P>((lookUp) => find(earlier, lookUp), user))
  if (!arrived) return undefined
  if (earlier && isDone(arrived)) {
    const text = (sent: unknown) => JSON.stringify(sent, options.fromHere ? withoutHere : undefined)
    const isSame = text(earlier.request) === text(request)
    const rest = isSame ? undefined : options.rest ? options.rest(earlier.request as Takes<P>) : request
    if (!rest) return settle(arrived)
    const question = { content: '修改前的内容已经提交成功，是否再提交一份？', confirmText: '再提交一份', cancelText: '不用' }
    const another = options.rest ? true : await user.ask(question)
    if (another === undefined) return undefined
    if (!another) return settle(arrived)
    request = rest
    // What has arrived is off the form by now.
    if (options.rest) doubt.value = undefined
  }

  const question = list.question()
  const known = await user.wait(async (lookUp) => {
    const known = await knownOf(list, question)
    return known && known !== 'unreachable' ? known : list.read(question, lookUp)
  })
  // Nobody could tell afterwards whether it has arrived. So it isn't sent yet.
  if (known === 'unreachable') return void user.tell(transportTexts.offline)
  list.known = undefined
  // The form may go on changing what it has sent.
  const sent = JSON.parse(JSON.stringify(request)) as Takes<P>
  const submission = { request: sent, question, before: typeof known === 'string' ? undefined : known.map(keyOf) }
  return deliver<P>(
    {
      method: 'POST',
      path,
      data: request,
      find: (lookUp) => find(submission, lookUp),
      setDoubt: (inDoubt) => (doubt.value = inDoubt ? submission : undefined)
    },
    user,
    options.timeout
  )
}
