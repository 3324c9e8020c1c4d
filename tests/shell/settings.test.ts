/*
 * Checks which settings `faultsOf` objects to, by the names in front of the `=` in its messages.
 */
import { loadEnv } from 'vite'
import { expect, test } from 'vitest'
import { faultsOf } from '../../scripts/settings.ts'

/**
 * The base that each row overrides. `loadEnv` also takes in VITE_ variables of the environment, so
 * a faulty one there upsets rows that expect no fault.
 */
const local = loadEnv('production', '.', 'VITE_')
const host = 'https://halvren.example.com/'

test.each([
  [{}, []],
  [{ VITE_BASE_URL: 'https://api.example.com/', VITE_WEB_URL: host }, []],
  [{ VITE_BASE_URL: 'https://api.example.com/' }, ['VITE_WEB_URL']],
  [{ VITE_BASE_URL: 'https://api.example.com', VITE_WEB_URL: host }, ['VITE_BASE_URL']],
  [{ VITE_DATA_URL: 'http://data.example.com/' }, ['VITE_DATA_URL']],
  [{ VITE_UPDATE_URL: 'updates.example.com' }, ['VITE_UPDATE_URL', 'VITE_UPDATE_URL']],
  [{ VITE_WEB_URL: 'https:///' }, ['VITE_WEB_URL']],
  [{ VITE_TILE_URL: 'tiles/{z}/{x}/{y}.png' }, ['VITE_TILE_URL']]
])('of the settings %o these cannot work: %o', (settings, names) => {
  // A name comes once per fault, hence VITE_UPDATE_URL twice.
  expect(faultsOf({ ...local, ...settings }).map((fault) => fault.split('=')[0])).toEqual(names)
})

test('on phones every address has a host', () => {
  expect(faultsOf(local, true)).toContain('VITE_BASE_URL=/ has to begin with https:// and a host')
})
