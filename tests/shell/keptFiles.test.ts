/*
 * Follows one kept photo through failed uploads, a resumed one and its removal. The upload and the
 * file system are mocked and the clock is faked, so minutes of waiting pass at once.
 */
import { expect, test, vi } from 'vitest'
import { dropFile, keepFile, resumeUploads, sentAddress, uploadOf } from '@/core/keptFiles'
import { token } from '@/core/session'
import { uploadFile } from '@/core/upload'
import { arrivals } from '@/platform/http'

vi.mock('@/core/upload', () => ({ uploadFile: vi.fn() }))
vi.mock('@/platform/files', () => ({ writeFile: () => Promise.resolve(true), deleteFile: () => Promise.resolve() }))

const upload = vi.mocked(uploadFile)

test('a photo for which the back end fails is tried again ever later, whatever else gets through', async () => {
  vi.useFakeTimers()
  token.value = 'session'
  upload.mockResolvedValue({ error: true, msg: '网络错误：502', lost: true, detail: { status: 502 } })
  const started = Date.now()
  const photo = keepFile(new File(['photo'], '1.png'), 'form')
  const tries: number[] = []
  for (let second = 0; second < 320; second += 1) {
    await vi.advanceTimersByTimeAsync(1000)
    arrivals.value += 1
    // Rounds to the nearest 20 seconds, so a try seen after 21 counts as 20. The gaps double: 20,
    // 40, 80, 160. Raising arrivals every second, as if other requests got through, must not
    // shorten them.
    if (upload.mock.calls.length > tries.length) tries.push(Math.round((Date.now() - started) / 20_000) * 20)
  }
  expect(tries).toEqual([0, 20, 60, 140, 300])

  upload.mockResolvedValue({ code: 0, url: '/files/1.png' })
  resumeUploads([photo])
  await vi.advanceTimersByTimeAsync(0)
  expect(sentAddress(photo)).toBe('/files/1.png')
  // A record has taken it along, while somebody still waits for it.
  dropFile(photo)
  expect(uploadOf(photo)).toBeUndefined()
})
