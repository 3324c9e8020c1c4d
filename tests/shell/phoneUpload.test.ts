/*
 * Runs uploads, downloads and requests as in the phone app, with the native plugins replaced by
 * mocks and a map that serves as the phone's files. An upload writes its file there piece by
 * piece, hands the path to uploadFile and clears up afterwards. Its outcome holds either a reply
 * or the kind of failure. Several tests depend on time, some on a real clock with short delays and
 * one on a fake clock.
 */
import { expect, test, vi } from 'vitest'
import { answers, inTime, sendRequest } from '@/platform/http'
import { downloadFile, postFile } from '@/platform/transfers'

/**
 * The calls of vi.mock are moved above the imports, so what their factories use has to be created
 * in vi.hoisted.
 */
const phone = vi.hoisted(() => ({
  files: new Map<string, string>(),
  uploadFile: vi.fn<(options: { path: string; readTimeout: number }) => Promise<unknown>>(),
  request: vi.fn<(options: object) => Promise<unknown>>()
}))

vi.mock('@/platform/device', () => ({ isApp: () => true, isIphoneApp: () => false }))
vi.mock('@capacitor/core', async (load) => ({ ...(await load<object>()), CapacitorHttp: { request: phone.request } }))
vi.mock('@capacitor/filesystem', () => ({
  Directory: { Cache: 'CACHE' },
  Filesystem: {
    writeFile: ({ path }: { path: string }) => Promise.resolve(phone.files.set(path, '')),
    // Each piece is decoded by itself, so the whole comes out right only if every piece is
    // complete base64. writeFile must have made the entry before, or the content would begin with
    // the word "undefined".
    appendFile: ({ path, data }: { path: string; data: string }) =>
      Promise.resolve(phone.files.set(path, phone.files.get(path)! + atob(data))),
    // A path with spaces or Chinese characters comes back different from its key in the map, as it
    // would in a real URI.
    getUri: ({ path }: { path: string }) => Promise.resolve({ uri: encodeURI(path) }),
    rmdir: ({ path }: { path: string }) =>
      Promise.resolve([...phone.files.keys()].forEach((file) => file.startsWith(path) && phone.files.delete(file)))
  }
}))
vi.mock('@capacitor/file-transfer', () => ({
  FileTransfer: { addListener: () => Promise.resolve({ remove: () => Promise.resolve() }), uploadFile: phone.uploadFile }
}))

/**
 * 2.4 million ASCII characters, so one character is one byte and the result of atob can be
 * compared directly.
 */
const text = 'video '.repeat(400_000)
const upload = { url: '/upload', file: new Blob([text]), fileName: '微信 视频 1.mp4', headers: {}, patience: 1000 }

test('a video reaches the phone whole, be its name in Chinese, and leaves nothing behind', async () => {
  phone.uploadFile.mockImplementation(({ path }) => {
    expect(path).toMatch(/\.mp4$/)
    // Comparing first makes a failure print a mere false instead of two texts of this length.
    expect(phone.files.get(path) === text).toBe(true)
    return Promise.resolve({ responseCode: '200', response: '{"url":"/files/1"}' })
  })
  expect(await postFile(upload)).toMatchObject({ reply: { status: 200, body: { url: '/files/1' } } })
  expect(phone.files.size).toBe(0)
})

// The plugin rejects in all three cases, and what the rejection carries decides: a status makes a
// reply with that status, the code makes a reply with an error in its body, and a plain error
// counts as offline.
test.each([
  ['what the back end refuses', { data: { httpStatus: 413 } }, { reply: { status: 413 } }],
  ['what the user refuses', { data: { code: 'OS-PLUG-FLTR-0006' } }, { reply: { body: { error: true } } }],
  ['a lost connection', new Error('No connection'), { failure: 'offline' }]
])('%s is told apart', async (_, reason, outcome) => {
  phone.uploadFile.mockRejectedValueOnce(reason)
  expect(await postFile(upload)).toMatchObject(outcome)
})

test('what gets on is waited for, however long it takes', async () => {
  // Six steps of 50 ms take 300 ms, more than the patience of 200, but each getOn() comes well
  // within it and starts the wait afresh.
  const slow = inTime({ patience: 200 }, async (_, getOn) => {
    for (let part = 0; part < 6; part += 1) {
      await new Promise((resolve) => setTimeout(resolve, 50))
      getOn()
    }
    return 'there'
  })
  expect(await slow).toEqual({ reply: 'there' })
})

/**
 * setTimeout passes its third argument on to resolve.
 */
const after = <Answer>(time: number, answer: Answer) => new Promise<Answer>((resolve) => setTimeout(resolve, time, answer))

test('what takes longer than its patience comes through, though the phone tells nothing until the end', async () => {
  // The answer comes after 80 ms with a patience of 50 and nothing reported in between, and must
  // still be accepted.
  phone.uploadFile.mockReturnValue(after(80, { responseCode: '200', response: '{"url":"/files/1"}' }))
  const photo = { ...upload, file: new Blob(['photo']), patience: 50 }
  expect(await postFile(photo)).toMatchObject({ reply: { status: 200 } })
  // It drops fractions.
  expect(phone.uploadFile.mock.lastCall![0].readTimeout % 1).toBe(0)

  const ask = vi.fn<(url: string) => Promise<Response>>(() => after(80, new Response('rules')))
  vi.stubGlobal('fetch', ask)
  const file = await downloadFile('https://back.example.com/安全 制度.pdf', { patience: 50 })
  expect(await file?.text()).toBe('rules')
  // The spaces and Chinese characters of the address are percent-encoded before it is fetched.
  expect(ask.mock.lastCall![0]).toBe('https://back.example.com/%E5%AE%89%E5%85%A8%20%E5%88%B6%E5%BA%A6.pdf')
})

test('a photo whose connection has died is sent anew once something else is answered, and with more patience if that dies, too', async () => {
  vi.useFakeTimers()
  const dead = new Promise(() => {})
  phone.uploadFile.mockClear().mockReturnValueOnce(dead).mockReturnValueOnce(dead)
  phone.uploadFile.mockReturnValue(after(40_000, { responseCode: '200', response: '{"url":"/files/2"}' }))
  const outcome = postFile({ ...upload, file: new Blob(['photo']), patience: 60_000 })
  await vi.waitFor(() => expect(phone.uploadFile).toHaveBeenCalled())
  // Each row moves the clock, counts one answer to something else and gives the sendings expected
  // by then. After 9 s such an answer changes nothing, after 11 s it brings the second sending.
  // That one is left alone at 19 s and replaced at 21 s, so the wait has grown.
  for (const [time, sendings] of [
    [9000, 1],
    [2000, 2],
    [19_000, 2],
    [2000, 3]
  ] as const) {
    await vi.advanceTimersByTimeAsync(time)
    answers.value += 1
    await vi.waitFor(() => expect(phone.uploadFile).toHaveBeenCalledTimes(sendings))
  }
  // The third sending needs 40 s, and no further answer is counted meanwhile, so it is left to
  // finish.
  await vi.advanceTimersByTimeAsync(40_000)
  expect(await outcome).toMatchObject({ reply: { body: { url: '/files/2' } } })
  vi.useRealTimers()
})

test('what is posted keeps to its limits, though twice the time of the last answer is seldom a whole number', async () => {
  phone.request.mockResolvedValue({ status: 200, headers: {}, data: { code: 0 } })
  const post = { url: '/save', method: 'POST', headers: {}, body: '7', timeout: 12_345.6 } as const
  expect(await sendRequest(post)).toMatchObject({ reply: { status: 200, body: { code: 0 } } })
  // The limit of 12,345.6 ms is passed on as the whole number 12,346 for reading, while connecting
  // gets no more than 10,000.
  expect(phone.request.mock.lastCall![0]).toMatchObject({ data: '7', connectTimeout: 10_000, readTimeout: 12_346 })
})

test('nobody waits for a phone that doesn’t answer', async () => {
  phone.uploadFile.mockReturnValue(new Promise(() => {}))
  expect(await postFile({ ...upload, file: new Blob(['photo']), patience: 50 })).toEqual({ failure: 'timeout' })
  // Giving up on purpose ends the upload with a failure of its own kind, distinct from the timeout
  // above.
  const away = new AbortController()
  const outcome = postFile({ ...upload, signal: away.signal })
  away.abort()
  expect(await outcome).toEqual({ failure: 'other' })
})
