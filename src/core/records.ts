import { toValue, type MaybeRefOrGetter, type Ref } from 'vue'
import { sleep } from '@/platform/sleep'
import type { Answers, Beside, MakerOf, PathWith, Received, Takes } from './operations'
import { toast } from './feedback'
import type { PageData } from './paging'
import { getDistance, pointOf } from './points'
import { exchange, myRequest, postResult, type FailedReply, type Good, type RequestOptions } from './requests'
import { createSending, done, shownBy, userHere, type Doubt, type Found } from './sending'
import { userName } from './session'

type RowIn<Answer> = Answer extends readonly (infer Row)[]
  ? Row
  : Answer extends { content?: readonly (infer Row)[] }
    ? Row
    : never

/** What a list holds where new records turn up: on its first page, and on the last if there are more */
interface Held<Row> {
  rows: readonly Row[]
  totalPages?: number
  last?: readonly Row[]
}

/** Where the records turn up that the user makes */
export interface RecordList<List, Row> {
  path: List
  question: () => object
  read: (question: object, options?: RequestOptions) => Promise<Found<Held<Row>>>
  /** What it held when it was read last */
  known?: { question: object; held: Promise<Found<Held<Row>>> }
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
      const reply = await myRequest('GET', path, question as Takes<List>, options)
      if (reply.error) return shownBy(reply)
      const data = reply.data ?? reply
      const rows = rowsIn(data)
      const { totalPages } = data as Partial<PageData<Row>>
      // What can't be read doesn't say that nothing is there.
      return Array.isArray(rows) ? { rows, totalPages } : 'untold'
    }
  }
}

async function readEnds<Row>(list: RecordList<unknown, Row>, question: object): Promise<Found<Held<Row>>> {
  const first = await list.read(question)
  if (typeof first !== 'object' || !first.totalPages || first.totalPages < 2) return first
  const last = await list.read({ ...question, pageNumber: first.totalPages })
  return typeof last === 'object' ? { ...first, last: last.rows } : last
}

const knownOf = <Row>({ known }: RecordList<unknown, Row>, question: object) =>
  known && JSON.stringify(known.question) === JSON.stringify(question) ? known.held : undefined

/** Reads what is there while the user still writes, so that nobody waits for it. */
export function readAhead<Row>(list: RecordList<unknown, Row>) {
  const question = list.question()
  if (!knownOf(list, question)) list.known = { question, held: readEnds(list, question) }
}

/** In milliseconds. So long nobody waits before something is sent. */
const longestLook = 10_000

/** What tells a record from the others: its id, or all it says where it has none. */
const keyOf = (row: object & { id?: unknown }) => JSON.stringify(row.id ?? row)

function newIn<Row extends object>({ rows, last = [] }: Held<Row>, before: readonly string[]): Row[] {
  const left = [...before]
  const isNew = (row: Row) => {
    const place = left.indexOf(keyOf(row))
    if (place >= 0) left.splice(place, 1)
    return place < 0
  }
  // What stands on the last page before others that were there has come from the page before.
  return [...rows.filter(isNew), ...last.slice(last.findLastIndex((row) => !isNew(row)) + 1)]
}

const place = ['latitude', 'longitude', 'address']
/** Files get other addresses, and positions are compared by how far apart they are. */
const isUnlike = (field: string) => place.includes(field) || /^id$|image$|url$/i.test(field)
const startsWithDay = /^\d{4}-\d\d-\d\d/
/** In metres. Positions are rounded. */
const near = 50

/**
 * Back ends write moments shorter or longer, and numbers as text. What was left empty may be kept as 0, and whatever else
 * there is can't be compared.
 */
function agree(sent: unknown, stored: unknown): boolean | undefined {
  const isText = (value: unknown) => typeof value === 'string' || typeof value === 'number'
  if (!isText(sent) || !isText(stored)) return undefined
  const [one, other] = [`${sent}`.trim(), `${stored}`.trim()]
  if (!one) return undefined
  if (startsWithDay.test(one) && startsWithDay.test(other)) return one.startsWith(other) || other.startsWith(one)
  return one === other || Number(one) === Number(other)
}

/** Whether a record says what was sent, as far as the two have the same fields. What agrees only in part proves nothing. */
export function says(record: object, sent: object): boolean | 'untold' {
  const [there, here] = [pointOf(record), pointOf(sent)]
  if (there && here && getDistance(there, here) >= near) return false
  const verdicts = Object.entries(sent).map(([field, value]) =>
    isUnlike(field) ? undefined : agree(value, record[field as never])
  )
  const agrees = verdicts.includes(true)
  return agrees === verdicts.includes(false) ? 'untold' : agrees
}

/** For lists of the user's own records: a new one is what was sent, unless it says something else. */
export const saysNothingElse = (record: object, sent: object) => says(record, sent) !== false

/**
 * The same where others write the like: the field tells whose words a record has, wherever they were by then. Somebody may
 * have the same name, but hardly says the same of the same thing in the same minute. Where more hangs on it that is no proof.
 */
export const saysOwn =
  <Writer extends string>(writer: Writer) =>
  (record: Record<Writer, string | undefined>, sent: object) =>
    record[writer] === userName.value &&
    says(record, { ...sent, [writer]: userName.value, latitude: undefined, longitude: undefined })

/** For lists that tell little: whether the record itself is what was sent. */
export async function checkRecord<Stored, Match>(
  question: Promise<{ error?: false; data?: Stored } | FailedReply>,
  isIt: (stored: Stored) => Match
) {
  const reply = await question
  if (reply.error) return shownBy(reply)
  return reply.data === undefined ? 'untold' : isIt(reply.data)
}

/** A record was sent, and nobody has answered for it. */
export interface RecordDoubt extends Doubt {
  request: unknown
  /** What the list is asked for that will hold the record. */
  question: object
  /** What the list held before, if it could be read */
  before?: readonly string[]
}

export interface MakingOptions<Request, Row> {
  /**
   * Whether a record of the list is what was sent, where the fields of the two have different names. May answer the record as
   * the lost reply would have held it, or nothing where it can't be read now.
   */
  says?: (record: Row, sent: Request) => Found<object> | boolean | Promise<Found<object> | boolean>
  /** The request holds the user's position and time: a retry that differs in those alone is the same record. */
  fromHere?: boolean
  /** Where numbers add up: takes what has arrived off the form, and answers what is left to be sent. */
  rest?: (arrived: Request) => Request | undefined
}

const withoutHere = (field: string, value: unknown) => ([...place, 'day', 'time'].includes(field) ? undefined : value)

/**
 * What stays of a request while nobody knows what became of it. The form may go on changing what it has sent, and passwords
 * don't lie about on the phone.
 */
const keptOf = <Request>(request: Request) =>
  JSON.parse(JSON.stringify(request, (field, value: unknown) => (/password/i.test(field) ? undefined : value))) as Request

/** Updates an existing record, which is idempotent. */
export const changeRecord = <P extends PathWith<'MAKE'>>(path: P, record: Takes<P> & { id: string }) =>
  postResult(path as PathWith<'POST'>, record as never, { masked: 'saving' }) as Promise<Good<P> | undefined>

/** Looks for what was sent among the records that the list didn't hold before. */
export async function findRecord<Request, Row extends object>(
  held: Found<Held<Row>>,
  { request, before }: Pick<RecordDoubt, 'request' | 'before'>,
  isIt: NonNullable<MakingOptions<Request, Row>['says']>
): Promise<Found<object>> {
  if (typeof held !== 'object') return held
  const matches = await Promise.all(
    newIn(held, before ?? []).map(async (row) => {
      const match = await isIt(row, request as Request)
      return match === true ? row : match
    })
  )
  const found = matches.find((match) => typeof match === 'object')
  if (found) return before ? found : 'untold'
  if (matches.includes(undefined)) return undefined
  return matches.includes('untold') ? 'untold' : 'missing'
}

/** What a look at the list has shown, to tell later what is new there */
export const keysOf = (held: Found<Held<object>>) =>
  typeof held === 'object' ? [...held.rows, ...(held.last ?? [])].map(keyOf) : undefined

/** What the list holds before something is added to it. That helps to find it later, and is no condition. */
async function heldBefore<Row extends object>(list: RecordList<unknown, Row>, question: object): Promise<string[] | undefined> {
  const read = async () => (await knownOf(list, question)) ?? readEnds(list, question)
  const tooLate = sleep(longestLook)
  return keysOf(await Promise.race([read(), tooLate]))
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
  doubt: Ref<RecordDoubt | undefined>,
  options: MakingOptions<Takes<P>, Row> = {}
): Promise<Good<P> | undefined> {
  if (isStored(request)) return changeRecord(path, request)
  const user = userHere()

  async function find(sent: RecordDoubt): Promise<Found<Good<P>>> {
    const held = await readEnds(list, sent.question)
    list.known = { question: sent.question, held: Promise.resolve(held) }
    const found = await findRecord<Takes<P>, Row>(held, sent, options.says ?? says)
    return typeof found === 'object' ? done<P>(found) : found
  }
  const { recall, send } = createSending<P, RecordDoubt>(doubt, find, user)

  function settle(reply: Good<P>) {
    doubt.value = undefined
    // What was read before it arrived says nothing of the next one.
    list.known = undefined
    return reply
  }

  const earlier = doubt.value
  const arrived = await recall()
  if (!arrived) return undefined
  if (earlier && arrived !== true) {
    const text = (sent: unknown) => JSON.stringify(sent, options.fromHere ? withoutHere : undefined)
    const open = keptOf(request)
    const isSame = text(earlier.request) === text(open)
    // Nobody knows any more whether the password was another one.
    if (isSame && text(request) !== text(open) && isStored(arrived.data ?? {})) {
      const changed = await changeRecord(path, { ...request, id: (arrived.data as { id: string }).id })
      return changed && settle(changed)
    }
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
  const held = await user.wait(heldBefore(list, question).then((before) => ({ before })))
  if (!held) return undefined
  list.known = undefined
  const submission = { id: crypto.randomUUID(), request: keptOf(request), question, ...held }
  const reply = await send(submission, (options) => exchange('POST', path, request, options))
  if (import.meta.env.MODE === 'development' && reply && held.before) {
    const found = readEnds(list, question).then((now) => findRecord(now, submission, options.says ?? says))
    void checkList(path, list.path, found)
  }
  return reply && settle(reply)
}

/** Warns the developer of a form: a record that its list doesn't show now couldn't be found after a lost answer, either. */
async function checkList(path: string, list: string, found: Promise<Found<object>>) {
  if (typeof (await found) === 'object') return
  const complaint = `What ${path} has made isn't found in ${list}: the wrong list, or other names, which \`says\` compares`
  console.error(complaint)
  toast(complaint)
}
