/*
 * Checks two calculations without a browser: the steps of today and the comparison of versions.
 */
import { expect, test } from 'vitest'
import { workStepsToday } from '@/areas/home/personalCentre/steps/workSteps'
import { isNewer } from '@/core/updates'

// A count of 500 is below the known 1,200, so 500 - 300 is added: 1,400.
test.each([
  [0, 1200, 300, 1200],
  [500, 1200, 300, 1400],
  [2000, 1200, 300, 1700],
  [1200, 1200, 300, 1200],
  [100, 50, 400, 300]
])('%i steps counted, %i known and %i before work make %i', (counted, workSteps, initSteps, shown) => {
  expect(workStepsToday(counted, { workSteps, initSteps })).toBe(shown)
})

// Parts compare as numbers: 100 follows 22, but 3 doesn't.
test.each([
  ['1.0.23', true],
  ['1.1.0', true],
  ['1.0.100', true],
  ['1.0.22', false],
  ['1.0.3', false],
  ['', false],
  ['beta', false]
])('%s after 1.0.22: %s', (version, newer) => {
  expect(isNewer(version, '1.0.22')).toBe(newer)
})
