import { ios } from '@/platform/device'
import { sendRequest, uploadFile, type HttpReply, type Transfer, type TransportFailure } from '@/platform/http'
import { storedRef } from '@/platform/storage'
import { envConfig, getDomain, timeouts, type ApiType } from './environment'
import { confirm, masked, toast } from './feedback'
import { currentLocation } from './location'
import type { Answers, Beside, Nothing, Operations, Path, Takes } from './operations'
import { cid, clearLoginData, isShowModal, token } from './session'

export interface GoodReply<Data> {
  error?: false
  code: number
  msg?: string
  data: Data
}

export interface FailedReply {
  error: true
  msg: string
  code?: number
  detail?: unknown
  /** The user has been told already. */
  reported?: true
}

export type ReplyEnvelope<Data, Beside = unknown> = (GoodReply<Data> & Beside) | FailedReply

export const platform = storedRef<number>('Platform')
export const clientId = storedRef<string>('clientid')

interface HeaderValues {
  type?: ApiType
  token?: string
  location?: string
  platform: 'android' | 'ios'
  contentType?: string
}

export function getHeader({ type = 'base', token, location, platform, contentType }: HeaderValues) {
  return {
    'Content-type': contentType ?? 'application/json',
    Authorization: token ?? '',
    Location: location ?? '',
    Platform: platform,
    ...(type === 'dataApi' && { AUTH_CODE: envConfig.dataAuthCode })
  }
}

const transportTexts: Record<TransportFailure, string> = {
  timeout: '请求超时',
  offline: '网络不给力，请检测网络设置！',
  other: '获取失败!'
}

const settled = () => new Promise((resolve) => setTimeout(resolve, 30))

function isEnvelope(body: unknown): body is ReplyEnvelope<unknown> {
  return typeof body === 'object' && body !== null
}

/** One dialog between two sign-ins, however many requests find the session ended. */
async function endSession(text: string) {
  const known = isShowModal.value
  clearLoginData()
  if (known) return
  isShowModal.value = true
  await confirm({ content: text, showCancel: false })
}

type MayBeLeftOut<Query> = Query extends Nothing ? true : Partial<Query> extends Query ? true : false

/** What follows the path. A GET that needs nothing needs no more than the path. */
type RequestArguments<P extends Path> = Operations[P]['method'] extends 'POST'
  ? [data: Takes<P>, method: 'POST', withLoading?: boolean, formEncoded?: boolean, apiType?: ApiType]
  : MayBeLeftOut<Takes<P>> extends true
    ? [data?: Takes<P>, method?: 'GET', withLoading?: boolean, formEncoded?: false, apiType?: ApiType]
    : [data: Takes<P>, method?: 'GET', withLoading?: boolean, formEncoded?: false, apiType?: ApiType]

/** Text is sent as it is, such as a bare id. */
function bodyOf(data: object | string, formEncoded: boolean): string {
  if (typeof data === 'string') return data
  return formEncoded ? `${new URLSearchParams({ ...data })}` : JSON.stringify(data)
}

async function envelopeOf(reply: HttpReply, sentToken: string | undefined): Promise<ReplyEnvelope<unknown>> {
  await settled()
  // What was asked in an earlier session says nothing in the present one.
  if (token.value !== sentToken) return { error: true, msg: '', reported: true }
  const { status, body } = reply
  if (status === 401 || (isEnvelope(body) && body.error && body.code === 401)) {
    const msg = (isEnvelope(body) && body.msg) || '登录过期，请重新登录'
    void endSession(msg)
    return { error: true, msg, code: 401, reported: true }
  }
  if (((status >= 200 && status < 300) || status === 304) && isEnvelope(body)) return body
  return { error: true, msg: `网络错误:${status}`, detail: reply }
}

async function exchange(
  path: string,
  data: object | string = {},
  method: 'GET' | 'POST' = 'GET',
  formEncoded = false,
  type: ApiType = 'base'
): Promise<ReplyEnvelope<unknown>> {
  const sentToken = token.value
  const position = envConfig.runContext === 'prod' ? currentLocation.value : undefined
  const postType = formEncoded ? 'application/x-www-form-urlencoded' : 'application/json;charset=utf-8'
  const outcome = await sendRequest({
    url: getDomain(type) + path,
    method,
    headers: {
      ...getHeader({
        type,
        token: sentToken,
        location: position && `${position.latitude},${position.longitude}`,
        platform: platform.value === ios ? 'ios' : 'android',
        contentType: method === 'POST' ? postType : undefined
      }),
      'Client-Id': clientId.value ?? '',
      Cid: cid.value ?? ''
    },
    query: method === 'GET' && typeof data === 'object' ? data : undefined,
    body: method === 'GET' ? undefined : bodyOf(data, formEncoded),
    timeout: timeouts.request
  })

  if ('failure' in outcome) {
    const msg = transportTexts[outcome.failure]
    toast(msg)
    return { error: true, msg, reported: true }
  }

  return envelopeOf(outcome.reply, sentToken)
}

/** Sends a request and answers with the reply envelope; a failure is an envelope too. */
export function myRequest<P extends Path>(
  path: P,
  ...[data, method, withLoading, formEncoded, apiType]: RequestArguments<P>
): Promise<ReplyEnvelope<Answers<P>, Beside<P>>> {
  const reply = exchange(path, data, method, formEncoded, apiType) as Promise<ReplyEnvelope<Answers<P>, Beside<P>>>
  return withLoading ? masked(reply) : reply
}

/** The same for callers that only go on when it went well: a failure is told to the user and answers nothing. */
export async function getResult<P extends Path>(
  path: P,
  ...request: RequestArguments<P>
): Promise<(GoodReply<Answers<P>> & Beside<P>) | undefined> {
  const reply = await myRequest(path, ...request)
  if (!reply.error) return reply
  if (!reply.reported) toast(reply.msg)
  return undefined
}

/**
 * Sends one file. What it answers lies beside the fields of the envelope, not in its data. The user isn't told of a
 * failure: where one of many files fails, that is for the caller to put into words.
 */
export async function sendFile<Answer extends object>(
  path: string,
  file: File,
  transfer?: Transfer
): Promise<({ error?: false } & Answer) | FailedReply> {
  const sentToken = token.value
  const outcome = await uploadFile({
    url: getDomain() + path,
    file,
    fileName: file.name,
    headers: { Authorization: sentToken ?? '' },
    timeout: timeouts.upload,
    ...transfer
  })
  if ('failure' in outcome) return { error: true, msg: transportTexts[outcome.failure] }
  if (outcome.reply.status === 413) {
    return { error: true, msg: file.type.startsWith('video/') ? '视频过大！' : '图片过大！', detail: outcome.reply }
  }
  return envelopeOf(outcome.reply, sentToken)
}
