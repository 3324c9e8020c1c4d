import { ios } from '@/platform/device'
import { asNumber } from '@/platform/figures'
import { sendRequest, type HttpOutcome, type HttpReply, type TransportFailure } from '@/platform/http'
import { sleep } from '@/platform/sleep'
import { storedRef } from '@/platform/storage'
import { currentLocation } from './currentLocation'
import { envConfig, getDomain, timeouts, type ApiType } from './environment'
import { confirm, toastOnThisPage } from './feedback'
import type { Answers, Beside, Nothing, Path, PathOfList, PathWith, Received, Takes } from './operations'
import { cid, clearLoginData, isShowModal, token, userId } from './session'
import { masked } from './waiting'

export interface GoodReply<Data> {
  error?: false
  code: number
  msg?: string
  data?: Received<Data>
}

export interface FailedReply {
  error: true
  msg: string
  code?: number
  detail?: unknown
  /** The user has been told already, or needn't be. */
  reported?: boolean
  /** The connection broke off, or a server on the way failed: nobody knows whether the back end has carried it out. */
  lost?: boolean
  /** The answer took too long. What was sent may still be on its way. */
  late?: boolean
}

export type ReplyEnvelope<Data> = GoodReply<Data> | FailedReply

/** What the operation answers when it went well */
export type Good<P extends Path> = GoodReply<Answers<P>> & Received<Beside<P>>
export type Reply<P extends Path> = Good<P> | FailedReply

export const platform = storedRef<number>('Platform')
export const clientId = storedRef<string>('clientid')

interface HeaderValues {
  type?: ApiType
  token?: string
  location?: string
  platform: 'android' | 'ios'
  contentType?: string
}

function getHeader({ type = 'base', token, location, platform, contentType }: HeaderValues) {
  return {
    'Content-type': contentType ?? 'application/json',
    Authorization: token ?? '',
    Location: location ?? '',
    Platform: platform,
    ...(type === 'dataApi' && { AUTH_CODE: envConfig.dataAuthCode })
  }
}

export const transportTexts: Record<TransportFailure, string> = {
  timeout: '请求超时',
  offline: '网络不给力，请检测网络设置！',
  other: '获取失败！'
}

/** Some operations answer without an envelope. Whatever has none of these fields comes from somebody else on the way, as a hotel's Wi-Fi. */
const fieldsOfReplies = ['error', 'code', 'msg', 'data', 'content']

function isEnvelope(body: unknown): body is ReplyEnvelope<unknown> {
  return typeof body === 'object' && body !== null && fieldsOfReplies.some((field) => field in body)
}

/** One dialog between two sign-ins, however many requests find the session ended. */
async function endSession(text: string) {
  const known = isShowModal.value
  clearLoginData()
  if (known) return
  isShowModal.value = true
  await confirm({ content: text, showCancel: false })
}

/** What concerns neither the user nor the page any more */
const nobodys: FailedReply = { error: true, msg: '', reported: true, lost: true }

/** A server on the way has waited long enough for the back end, which works on. */
const gatewayTimeout = 504

/** What the user reads who is refused without a word. */
const wordless = '操作失败，请稍后再试'

export function envelopeOf(reply: HttpReply, sentToken: string | undefined): ReplyEnvelope<unknown> {
  // The answer to an earlier session isn't for the present one.
  if (sentToken && token.value !== sentToken) return nobodys
  const { status } = reply
  const body = isEnvelope(reply.body) ? { ...reply.body, code: asNumber(reply.body.code) } : reply.body
  // Servers write of their own faults in JSON, too, with an `error` in words.
  const refusal = isEnvelope(body) && body.error === true && status < 500 ? body : undefined
  // For whoever signs in, 401 is a wrong password. A page that asks on after the session has ended brings no news.
  if (sentToken !== undefined && (status === 401 || refusal?.code === 401)) {
    const msg = refusal?.msg || '登录过期，请重新登录'
    if (sentToken) void endSession(msg)
    return { error: true, msg, code: 401, reported: true }
  }
  if (refusal) return { ...refusal, msg: refusal.msg || wordless }
  if ((status >= 200 && status < 300) || status === 304) {
    // Some operations answer a bare list.
    if (Array.isArray(body)) return { code: 0, data: body as unknown[] }
    if (isEnvelope(body) && !body.error) return body
  }
  const msg = status < 400 ? transportTexts.offline : `网络错误：${status}`
  return { error: true, msg, detail: reply, lost: status < 400 || status >= 500, late: status === gatewayTimeout }
}

export interface RequestOptions {
  /** Milliseconds to wait for the answer */
  timeout?: number
  /** For polling: while no answer comes, the same is asked anew beside it. */
  repeated?: boolean
  /** Lets the user wait for the answer in sight. */
  masked?: boolean | 'saving'
  /** The user isn't told of a failure. */
  quiet?: boolean
  /** Aborts the request. */
  signal?: AbortSignal
  /** Who has pressed: it never goes out in the name of whoever has signed in since. */
  sender?: string
}

/** In milliseconds: so long a phone may hold what was sent into a dead spot, before it sends it or gives it up. */
export const longestHold = 180_000

/** In milliseconds. An iPhone has six connections, and what hangs keeps its own, called back or not. */
const untilAskedAnew = 10_000

/** What was asked in a dead spot may hang long after it. What is asked later doesn't, so the first outcome counts. */
async function askAnew(ask: () => Promise<HttpOutcome>): Promise<HttpOutcome> {
  const asked: Promise<HttpOutcome | undefined>[] = []
  for (;;) {
    asked.push(ask())
    const outcome = await Promise.race([...asked, sleep(untilAskedAnew)])
    if (outcome) return outcome
  }
}

const typeOf = (path: string) => (path.startsWith('api/open/data/snow/') ? 'dataApi' : 'base')

/** Like `myRequest`, for callers that see to it themselves that nothing is done twice. */
export async function exchange<P extends Path>(
  method: 'GET' | 'POST',
  path: P,
  data?: Takes<P>,
  { signal, repeated = false, timeout = timeouts.request, sender = userId.value }: RequestOptions = {}
): Promise<Reply<P>> {
  if (sender !== userId.value) return nobodys
  // Whoever signs in does so beside the session that there may be: a wrong password doesn't end it.
  const sentToken = path.includes('/public/') ? undefined : (token.value ?? '')
  const type = typeOf(path)
  const position = envConfig.runContext === 'prod' ? currentLocation.value : undefined
  const request = {
    url: getDomain(type) + path,
    method,
    headers: {
      ...getHeader({
        type,
        token: sentToken,
        location: position && `${position.latitude},${position.longitude}`,
        platform: platform.value === ios ? 'ios' : 'android',
        contentType: method === 'POST' ? 'application/json;charset=utf-8' : undefined
      }),
      'Client-Id': clientId.value ?? '',
      Cid: cid.value ?? ''
    },
    query: method === 'GET' && typeof data === 'object' ? data : undefined,
    // Text is sent as it is, such as a bare id.
    body: method === 'GET' ? undefined : typeof data === 'string' ? data : JSON.stringify(data ?? {}),
    timeout,
    signal
  }
  const outcome = await (repeated ? askAnew(() => sendRequest(request)) : sendRequest(request))
  if ('failure' in outcome) {
    const { failure } = outcome
    return { error: true, msg: transportTexts[failure], reported: signal?.aborted, lost: true, late: failure === 'timeout' }
  }
  return envelopeOf(outcome.reply, sentToken) as Reply<P>
}

interface Save {
  what: string
  send: () => Promise<ReplyEnvelope<unknown>>
  /** As long as it is likely to be answered */
  reply?: Promise<ReplyEnvelope<unknown>>
}

/** What was saved last of each record */
const saves = new Map<string, Save>()
/** Where a save names its record */
const namesOfIds = ['id', 'workOrderId', 'resourceId']

/** Sends once more what was saved last, unless that is what has just arrived. */
async function restore(record: string, arrived: string) {
  const { what, send } = saves.get(record)!
  if (what === arrived) return
  await send()
  await restore(record, what)
}

/**
 * Nobody waits for an earlier save. One that a phone has held through a dead spot undoes what was saved since, which goes
 * out once more then. Whoever saves the same again joins the first while that is likely to be answered.
 */
function saveForGood<P extends Path>(path: P, data: unknown, send: () => Promise<Reply<P>>): Promise<Reply<P>> {
  const record = path.slice(0, path.lastIndexOf('/')) + JSON.stringify(data, namesOfIds)
  const what = `${userId.value} ${path} ${JSON.stringify(data)}`
  const last = saves.get(record)
  if (last?.what === what && last.reply) return last.reply as Promise<Reply<P>>
  const reply = send().then(async (outcome) => {
    if (!outcome.error) await restore(record, what)
    return outcome
  })
  const save: Save = { what, send, reply }
  saves.set(record, save)
  void Promise.race([reply, sleep(timeouts.request)]).then(() => (save.reply = undefined))
  return reply
}

/** Sends a request and answers with the reply envelope; a failure is an envelope too, for the caller to put into words. */
export async function myRequest<M extends 'GET' | 'POST', P extends PathWith<M>>(
  method: M,
  path: P,
  data?: Takes<P>,
  { masked: covers = false, ...options }: RequestOptions = {}
): Promise<Reply<P>> {
  const saving = covers === 'saving'
  const sender = userId.value
  const send = () => exchange(method, path, data, { sender, timeout: saving ? longestHold : undefined, ...options })
  const reply = saving ? saveForGood(path, data, send) : send()
  return covers ? ((await masked(reply, { saving })) ?? nobodys) : reply
}

/** Tells the user of a failure, unless they have left the page on which they asked. */
async function told<P extends Path>(reply: Promise<Reply<P>>, quiet = false) {
  const tell = toastOnThisPage()
  const envelope = await reply
  if (envelope.error && !quiet && !envelope.reported) tell(envelope.msg)
  return envelope
}

async function resultOf<M extends 'GET' | 'POST', P extends PathWith<M>>(
  method: M,
  path: P,
  data: Takes<P> | undefined,
  options: RequestOptions = {}
): Promise<Good<P> | undefined> {
  const envelope = await told<P>(myRequest(method, path, data, options), options.quiet)
  return envelope.error ? undefined : envelope
}

/** What follows the path. A question that needs nothing needs no more than the path. */
type Question<P extends Path> =
  Nothing extends Takes<P> ? [query?: Takes<P>, options?: RequestOptions] : [query: Takes<P>, options?: RequestOptions]

/** Asks the back end, for callers that only go on when it went well: a failure is told to the user and answers nothing. */
export const getResult = <P extends PathWith<'GET'>>(path: P, ...[query, options]: Question<P>) =>
  resultOf('GET', path, query, options)

/** The same for a list. A good reply without one says that nothing is in it. */
export async function getList<P extends PathWith<'GET'> & PathOfList>(path: P, ...question: Question<P>) {
  const reply = await getResult(path, ...question)
  return reply && { ...reply, data: reply.data ?? [] }
}

/** The same for callers that need to know more of a failure, as whether it was that of the connection. */
export const getReply = <P extends PathWith<'GET'>>(path: P, ...[query, options]: Question<P>) =>
  told<P>(myRequest('GET', path, query, options), options?.quiet)

/** The same for what is sent to be saved, and can be sent again without harm. */
export const postResult = <P extends PathWith<'POST'>>(path: P, data: Takes<P>, options?: RequestOptions) =>
  resultOf('POST', path, data, options)
