import { beforeEach, expect, test, vi } from 'vitest'
import { leadsOutside, updates } from '@/core/environment'
import { packageAddress } from '@/core/updates'

// As in the packaged app on Android.
vi.mock('@/platform/device', async (original) => ({
  ...(await original<typeof import('@/platform/device')>()),
  isApp: () => true
}))

beforeEach(() => {
  location.href = 'https://localhost/'
  Object.assign(updates, { server: 'https://updates.example.com/', packageHost: '' })
})

test.each([
  ['https://example.com/help', true],
  ['tel:0559-5561234', true],
  ['https://localhost/_capacitor_http_interceptor_?u=https://evil.example/a.apk', false],
  ['HTTPS://LOCALHOST:443/#/pages/mine/mineList/systemVersion/update/update?url=x', false],
  ['https://localhost:444/', false],
  ['http://localhost/', false],
  ['ht\ntps://localhost/', false],
  ['//localhost/', false],
  ['/files/a.pdf', false],
  ['javascript:alert(1)', false],
  ['vexmoral://page=x', false],
  ['http://', false]
])('the link %j in an article leads to others: %s', (link, leads) => expect(leadsOutside(link)).toBe(leads))

const ofServer = 'https://updates.example.com/hvrn_app/halvren.apk'
const ofPackages = 'https://packages.example.com/halvren.apk'

test.each([
  ['', ofServer, ofServer],
  ['', '/hvrn_app/halvren.apk', ofServer],
  ['', ofPackages, undefined],
  ['', 'http://updates.example.com/a.apk', undefined],
  ['', 'https://updates.example.com@evil.example/a.apk', undefined],
  ['', 'https://localhost/_capacitor_http_interceptor_?u=https://evil.example/a.apk', undefined],
  ['', 'https://', undefined],
  ['packages.example.com', ofPackages, ofPackages],
  ['https://packages.example.com/', ofPackages, ofPackages],
  ['packages.example.com', ofServer, undefined],
  ['localhost', 'https://localhost/_capacitor_http_interceptor_?u=https://evil.example/a.apk', undefined]
])('with the host %j the package %s comes from %s', (packageHost, url, address) => {
  Object.assign(updates, { packageHost })
  expect(packageAddress(url)).toBe(address)
})
