/*
 * Checks that findDuty ignores an answer to a question asked before a punch was saved. Requests,
 * location and network are mocked, so the test alone decides when each answer arrives.
 */
import { expect, test, vi } from 'vitest'
import { findDuty, savePunch } from '@/core/punch'
import { isClockIn } from '@/core/session'

/**
 * Vitest moves vi.mock above the imports, so what its factory uses has to be hoisted too.
 */
const asked = vi.hoisted((): ((clockInType: string) => void)[] => [])

vi.mock('@/core/requests', () => ({
  getResult: (path: string) =>
    path.endsWith('getClockInType')
      ? new Promise((resolve) => asked.push((clockInType) => resolve({ data: { clockInType } })))
      : Promise.resolve({ data: null }),
  myRequest: () => Promise.resolve({ data: [] })
}))
vi.mock('@/core/location', () => ({ locate: () => Promise.resolve({ latitude: 30.148, longitude: 118.17 }) }))
vi.mock('@/platform/network', () => ({ isOnline: () => Promise.resolve(true) }))

test('an answer from before a punch does not end the report that the punch began', async () => {
  const before = findDuty()
  expect(await savePunch({ clockInType: 'IN', schedulingId: '' })).toBe(true)
  asked[0]!('IN')
  await before
  expect(isClockIn.value).toBe(true)

  const after = findDuty()
  // It is the same 'IN' as before, but asked for after the punch, so now it does end the report.
  asked[1]!('IN')
  await after
  expect(isClockIn.value).toBe(false)
})
