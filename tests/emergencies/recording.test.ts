/*
 * Runs `useRecorder` on fake timers with a faked microphone, once up to its limit and once cut
 * short by the end of its scope.
 */
import { effectScope } from 'vue'
import { expect, test, vi } from 'vitest'
import { useRecorder } from '@/core/sound'

const stop = vi.fn(() => new File([], 'voice.mp3'))
vi.mock('@/platform/recorder', () => ({ recordSound: () => Promise.resolve({ stop }) }))

test('a recording that reaches its limit is kept, one that is left is dropped with the microphone off', async () => {
  vi.useFakeTimers()
  const take = vi.fn()
  // The scope stands for the page: stopping it runs the clean-up that leaving would.
  const page = effectScope()
  const { recording, start } = page.run(() => useRecorder(600, take))!
  await start()
  // 700 s go past the limit of 600, and the length handed on is 600.
  await vi.advanceTimersByTimeAsync(700_000)
  expect(recording.value).toBe(false)
  expect(take.mock.calls).toEqual([[expect.any(File), 600]])

  await start()
  page.stop()
  expect(stop).toHaveBeenCalledTimes(2)
  expect(take).toHaveBeenCalledTimes(1)
})
