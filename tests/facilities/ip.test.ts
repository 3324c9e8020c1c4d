/*
 * Runs isValidIP over a table: a part like 05 or 00 passes, but 001 doesn't, and a trailing space
 * isn't trimmed.
 */
import { expect, test } from 'vitest'
import { isValidIP } from '../../src/areas/facilities/register/ip'

test.each([
  ['192.168.1.10', true],
  ['0.0.0.0', true],
  ['255.255.255.255', true],
  ['05.00.1.99', true],
  ['001.2.3.4', false],
  ['256.1.1.1', false],
  ['1.2.3', false],
  ['1.2.3.4.5', false],
  ['1.2.3.4 ', false]
])('%s is an address: %s', (text, valid) => expect(isValidIP(text)).toBe(valid))
