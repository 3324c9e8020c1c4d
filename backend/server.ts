import { STATUS_CODES, type IncomingMessage, type ServerResponse } from 'node:http'
import type { Operations, Path } from '../src/core/operations'
import { openSessions, signedIn } from './account/sessions.ts'
import { fileAt, storeUpload } from './files.ts'
import { Envelope, Refusal, type Call } from './handlers.ts'
import { tile } from './map/tiles.ts'
import { operations } from './operations.ts'
import { people, personNamed } from './people/people.ts'
import { resetRecords } from './records.ts'
import { wake } from './waiting.ts'
import { getNow } from './moments.ts'

/** What a test makes an operation do instead of, or before, answering. */
interface Behaviour {
  delay?: number
  refuse?: string
  /** A server fails with this status. */
  status?: number
  disconnect?: boolean
  /** It is carried out before its answer gets lost on the way, or the server fails. */
  lose?: boolean
}

const behaviours = new Map<string, Behaviour>()
const requests: { path: string; data: unknown }[] = []
/** What was done for the app, whether or not it has heard of it */
const work: { method?: string; path: string; data: unknown; at: number }[] = []
let missing: 'records' | 'lists' | 'values' | undefined
let untilReset = new AbortController()

/** The handle that tests hold on the back end. */
export const backend = {
  reset() {
    resetRecords()
    behaviours.clear()
    requests.length = 0
    work.length = 0
    missing = undefined
    untilReset.abort()
    untilReset = new AbortController()
  },
  /** For one operation, or for all that have no behaviour of their own. */
  behave(path: Path | 'all', behaviour: Behaviour) {
    behaviours.set(path, behaviour)
  },
  /** Every list that is asked for is empty. */
  forgetRecords() {
    missing = 'records'
  },
  /** Every list is null. */
  forgetLists() {
    missing = 'lists'
  },
  /** Every value is null but the ids. */
  forgetValues() {
    missing = 'values'
  },
  /** What somebody does on another phone. As on the way there, what a GET takes is text. */
  async ask<P extends Path>(name: string, path: P, data: Call<P>['data']): Promise<Operations[P]['answers']> {
    const call = { data, user: personNamed(name), token: '', now: getNow(), signal: untilReset.signal }
    const { data: answered } = await carryOut(path, call)
    return answered
  },
  /** What the app has sent to an operation so far, oldest first. */
  sent<P extends Path>(path: P): Operations[P]['takes'][] {
    return requests.filter((request) => request.path === path).map((request) => request.data as Operations[P]['takes'])
  },
  work: work as readonly (typeof work)[number][],
  endSessions() {
    openSessions.clear()
  }
}

/** A reply without what is missing everywhere. */
function withGaps(value: unknown, key = ''): unknown {
  if (Array.isArray(value)) {
    if (missing === 'records') return []
    return missing === 'lists' ? null : value.map((row) => (typeof row === 'object' ? withGaps(row) : row))
  }
  if (typeof value === 'object' && value !== null) {
    return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, withGaps(inner, key)]))
  }
  return missing === 'values' && !/^id$|Id$/.test(key) ? null : value
}

async function bodyOf(request: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = []
  for await (const chunk of request) chunks.push(chunk as Buffer)
  return Buffer.concat(chunks)
}

function readBody(body: Buffer, type = ''): unknown {
  if (type.startsWith('multipart/form-data')) return storeUpload(body, type)
  const text = body.toString()
  if (type.startsWith('application/x-www-form-urlencoded')) return Object.fromEntries(new URLSearchParams(text))
  // Some operations take a bare id.
  return /^[{["]/.test(text) ? (JSON.parse(text) as unknown) : text
}

function send(response: ServerResponse, status: number, body: unknown) {
  response.statusCode = status
  response.setHeader('Content-Type', 'application/json;charset=utf-8')
  response.end(JSON.stringify(body))
}

/** Gateways tell of a fault in HTML, the servers behind them in JSON. */
function fail(response: ServerResponse, status: number) {
  const error = STATUS_CODES[status] ?? ''
  if (status !== 502 && status !== 504) return send(response, status, { timestamp: Date.now(), status, error })
  response.writeHead(status, { 'Content-Type': 'text/html' }).end(`<html><h1>${status} ${error}</h1></html>`)
}

/** These answer their list without an envelope, unless they refuse. */
const bareLists = new Set<string>([
  'api/app/work/schedulingPlanApi/allSchedulingPlan',
  'api/app/work/schedulingGroupApi/allGroup',
  'api/app/work/schedulingGroupPlanApi/getGroupUser',
  'api/app/tourist/searchPerson/getResultList'
] satisfies Path[])

/** Phones get no more rows at once, however many they ask for. */
const largestPage = 30

const uploadPath = 'api/app/facilities/commonApi/common/upload'

/** The fields of the reply. */
async function carryOut(path: Path, call: object): Promise<{ data?: unknown }> {
  const answered = await (operations[path] as (call: object) => unknown)(call)
  wake()
  return answered instanceof Envelope ? answered.fields : { data: answered }
}

async function answer(path: string, request: IncomingMessage, response: ServerResponse, query: URLSearchParams) {
  const reset = untilReset.signal
  const closed = new AbortController()
  response.on('close', () => closed.abort())
  const behaviour = behaviours.get(path) ?? behaviours.get('all') ?? {}
  const body = await bodyOf(request)
  if (behaviour.delay) await new Promise((resolve) => setTimeout(resolve, behaviour.delay))
  if (behaviour.disconnect || reset.aborted) return void request.socket.destroy()
  if (behaviour.status && !behaviour.lose) return fail(response, behaviour.status)
  if (behaviour.refuse) return send(response, 200, { error: true, code: 1, msg: behaviour.refuse })

  const token = request.headers.authorization ?? ''
  const user = signedIn(token)
  if (!user && !path.includes('/public/')) {
    return send(response, 401, { error: true, code: 401, msg: '登录过期，请重新登录' })
  }
  const type = request.headers['content-type']
  if (path === uploadPath) return send(response, 200, storeUpload(body, type))

  if (!(path in operations)) return send(response, 404, { error: true, code: 404, msg: `没有这个接口：${path}` })
  const data = request.method === 'GET' ? Object.fromEntries(query) : readBody(body, type)
  requests.push({ path, data })
  const isTooMuch = Number(query.get('pageSize')) > largestPage
  const given = isTooMuch ? { ...Object.fromEntries(query), pageSize: `${largestPage}` } : data
  try {
    const signal = AbortSignal.any([closed.signal, reset])
    const answered = await carryOut(path as Path, { data: given, user: user ?? people[0], token, now: getNow(), signal })
    work.push({ method: request.method, path, data, at: Date.now() })
    if (behaviour.lose && behaviour.status) return fail(response, behaviour.status)
    if (behaviour.lose) {
      // Without any sign of an answer a browser would send it again by itself.
      response.writeHead(200, { 'Content-Length': 2 }).write('{', () => request.socket.destroy())
      return
    }
    const fields = (missing ? withGaps(answered) : answered) as typeof answered
    send(response, 200, bareLists.has(path) ? fields.data : Object.assign({ error: false, code: 0, msg: '' }, fields))
  } catch (reason) {
    if (!(reason instanceof Refusal)) throw reason
    send(response, 200, { error: true, code: reason.code, msg: reason.message })
  }
}

type Next = (error?: unknown) => void

async function serve(request: IncomingMessage, response: ServerResponse, next: Next) {
  const { pathname, searchParams } = new URL(request.url ?? '/', 'http://local')
  // Markers on maps ask for a picture by its whole address.
  const wanted = pathname === '/image/public/get' ? (searchParams.get('url') ?? '') : pathname
  const [, root, ...rest] = wanted.split('/')
  if (root === 'api') {
    await answer(pathname.slice(1), request, response, searchParams)
  } else if (root === 'tiles') {
    const [z = 0, x = 0, y = 0] = rest.map((part) => parseInt(part))
    response.setHeader('Content-Type', 'image/svg+xml')
    response.setHeader('Cache-Control', 'max-age=3600')
    response.end(tile(z, x, y))
  } else {
    const file = root && fileAt(root, rest.join('/'))
    if (!file) return next()
    response.setHeader('Content-Type', file.type)
    // What people have uploaded could read the session, were it opened as a page of the app.
    if (root === 'files') response.setHeader('Content-Disposition', 'attachment')
    response.end(file.body)
  }
}

export const handle = (request: IncomingMessage, response: ServerResponse, next: Next) =>
  void serve(request, response, next).catch(next)
