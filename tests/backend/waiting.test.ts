// @vitest-environment node
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { openSessions } from '../../backend/account/sessions.ts'
import { operations } from '../../backend/operations.ts'
import { backend, handle } from '../../backend/server.ts'
import { waitFor } from '../../backend/waiting.ts'

/**
 * Whatever handle passes on to its third argument is closed with an empty response, so that no
 * request hangs.
 */
const server = createServer((request, response) => handle(request, response, () => response.end()))
let news: string | undefined
let limit: number
/**
 * Gets one entry per wait that has ended, undefined included, so its length tells how many waits
 * are over.
 */
let found: (string | undefined)[] = []

// Signing out is held here until there is news.
const held = vi.spyOn(operations, 'api/app/user/logout').mockImplementation(async ({ signal }) => {
  found.push(await waitFor(() => news, limit, signal))
  return null
})
openSessions.set('token', '1')

/**
 * A fetch that is aborted would reject; the error is swallowed so that callers may await this or
 * leave it alone. The port is read at the call because the system chooses it when the server
 * starts to listen on 0.
 */
async function ask(signal?: AbortSignal) {
  const { port } = server.address() as AddressInfo
  const options = { method: 'POST', headers: { authorization: 'token' }, signal }
  await fetch(`http://127.0.0.1:${port}/api/app/user/logout`, options).catch(() => {})
}

beforeAll(() => new Promise<void>((resolve) => void server.listen(0, '127.0.0.1', resolve)))
afterAll(() => void server.close())
beforeEach(() => {
  held.mockClear()
  news = undefined
  limit = 20
  found = []
})

test('an answer is held until somebody writes, or its time is over', async () => {
  const asked = ask()
  await vi.waitFor(() => expect(held).toHaveBeenCalled())
  // There is no news yet, so this other request must leave the held one unanswered.
  await backend.ask('王敏', 'api/app/user/get', {})
  expect(found).toEqual([])
  news = '你好'
  await backend.ask('王敏', 'api/app/user/get', {})
  await asked
  // Without news and with a short limit the wait runs out, which puts undefined after '你好'.
  news = undefined
  limit = 0.1
  await ask()
  expect(found).toEqual(['你好', undefined])
})

test('nobody is waited for who has gone, nor after a reset', async () => {
  const gone = new AbortController()
  void ask(gone.signal)
  void ask()
  // Both requests must have reached the handler first, or the abort could come before there is a
  // wait to end. The abort then ends one wait, and the reset the other.
  await vi.waitFor(() => expect(held).toHaveBeenCalledTimes(2))
  gone.abort()
  await vi.waitFor(() => expect(found).toHaveLength(1))
  backend.reset()
  await vi.waitFor(() => expect(found).toHaveLength(2))
})
