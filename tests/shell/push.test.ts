import { expect, test, vi } from 'vitest'
import { envConfig } from '@/core/environment'
import { checkNeedReLogin, cid, getCid, token } from '@/core/session'

type Listener = (event: { value: string }) => void
const listeners: Record<string, Listener> = {}

vi.mock('@capacitor/push-notifications', () => ({
  PushNotifications: {
    addListener: (name: string, listener: Listener) => Promise.resolve((listeners[name] = listener)),
    register: () => Promise.resolve(listeners.registration!({ value: 'of this phone' }))
  }
}))
vi.mock('@/platform/device', async (original) => ({
  ...(await original<typeof import('@/platform/device')>()),
  isApp: () => true,
  isAndroidApp: () => true
}))

test.each([
  ['', true],
  ['of this phone', true],
  ['of another phone', false]
])('a session begun under the push id "%s" goes on: %s', async (signedInWith, goesOn) => {
  token.value = 'session'
  cid.value = signedInWith
  await checkNeedReLogin()
  expect(Boolean(token.value)).toBe(goesOn)
})

test('outside production Android phones share one push id', async () => {
  expect(await getCid()).toBe('of this phone')
  Object.assign(envConfig, { runContext: 'test', pushId: 'shared' })
  expect(await getCid()).toBe('shared')
})
