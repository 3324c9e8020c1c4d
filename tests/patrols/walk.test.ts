/*
 * Checks that a walk survives restarts and stays with its user, when it is followed, and how a
 * replay draws its track. A second createWalk with the same key plays the restarted app, so what
 * it shows must come from what the first one stored. Fake timers fix the start and end times and
 * drive the replay. The way module is mocked, so the test calls the condition that was handed to
 * followWay instead of feeding positions.
 */
import { computed, effectScope, ref, shallowRef } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import type { MapPoint } from '@/core/points'
import { token, userId } from '@/core/session'
import { followWay } from '@/core/way'
import * as pages from '@/platform/pages'
import { useReplay } from '@/shared/walks/useReplay'
import { createWalk, followWalk } from '@/shared/walks/walk'

vi.mock('@/core/way')

const at = (latitude: number): MapPoint => ({ latitude, longitude: 118 })

beforeEach(() => {
  sessionStorage.clear()
  userId.value = '8'
  vi.useFakeTimers({ now: new Date(2026, 2, 1, 8) })
})

test('a walk is still there after a restart and belongs to whoever walks it', () => {
  const walk = createWalk<{ line: string }>('walk')
  walk.begin({ line: '3' })
  const counts = [9000, 9000, 9400]
  counts.forEach((todaySteps, index) => walk.take({ position: at(30 + index / 1000), todaySteps }))
  walk.take({ todaySteps: 9500 })

  const restarted = createWalk<{ line: string }>('walk')
  // The first reading is the base: 9500 - 9000 makes 500 steps, and the last reading counts
  // although it has no position.
  expect(restarted.about).toMatchObject({ line: '3', startTime: '2026-03-01 08:00:00', steps: { steps: 500 } })
  // Both segments count.
  expect(restarted.about?.length).toBeCloseTo(222.6, 1)
  // Four readings were taken, but the one without a position adds no point.
  expect(restarted.track).toHaveLength(3)

  userId.value = '9'
  expect(restarted.about).toBeUndefined()
  expect(restarted.track).toEqual([])
  // Beginning and forgetting as user 9 must leave the walk of user 8 alone.
  restarted.begin({ line: '4' })
  restarted.forget()

  userId.value = '8'
  expect(restarted.about?.line).toBe('3')
  restarted.take({ position: at(30.003), todaySteps: 9500 })
  expect(createWalk('walk').track).toHaveLength(4)
})

test('a walk that goes on after its end keeps its first start, and nothing is left once it was reported', () => {
  const walk = createWalk('walk')
  walk.begin({})
  vi.setSystemTime(new Date(2026, 2, 1, 9))
  walk.finish()
  expect(walk.about?.endTime).toBe('2026-03-01 09:00:00')
  walk.goOn()
  expect(walk.about).toMatchObject({ startTime: '2026-03-01 08:00:00', endTime: undefined })

  walk.take({ position: at(30) })
  walk.forget()
  // A reading that comes after forget must not bring the walk back.
  walk.take({ position: at(31) })
  expect(createWalk('walk')).toMatchObject({ about: undefined, track: [] })
})

test('nobody is followed before a walk or after its end, but while the session has ended', () => {
  const walk = createWalk('walk')
  effectScope().run(() => followWalk(walk, { interval: 5000 }))
  const [isUnderWay] = vi.mocked(followWay).mock.lastCall!
  expect(isUnderWay()).toBe(false)
  walk.begin({})
  // A lost token alone must not stop the following; finish does.
  token.value = undefined
  expect(isUnderWay()).toBe(true)
  walk.finish()
  expect(isUnderWay()).toBe(false)
})

test('a replay draws as many points with each step as its speed says, begins anew with another, and rests unseen', async () => {
  const seen = ref(true)
  vi.spyOn(pages, 'usePageShown').mockReturnValue(computed(() => seen.value))
  const track = shallowRef<MapPoint[]>([])
  const replay = effectScope().run(() => useReplay(() => track.value, 8))!
  const drawnAfter = async (time: number) => {
    await vi.advanceTimersByTimeAsync(time)
    return replay.drawn.value.length
  }
  expect(await drawnAfter(2000)).toBe(0)

  track.value = Array.from({ length: 20 }, (_, index) => at(30 + index / 1000))
  // At speed 8, eight points are drawn at once and eight more within 600 ms, which leaves 4 of 20.
  expect([await drawnAfter(0), await drawnAfter(600), replay.done.value]).toEqual([8, 16, false])
  seen.value = false
  expect(await drawnAfter(6000)).toBe(16)
  seen.value = true
  // Another eight would make 24, but the track ends at 20.
  expect([await drawnAfter(0), replay.done.value]).toEqual([20, true])

  replay.speed.value = 1
  expect([await drawnAfter(0), await drawnAfter(600)]).toEqual([2, 4])
})
