/*
 * Checks how parsed turns the JSON text of a reply into values. The type of a value depends on the
 * name of its key as well as on how it is written, and null counts as missing.
 */
import { expect, test } from 'vitest'
import { parsed } from '@/platform/http'

// A JavaScript number is exact only up to about 9 × 10^15, so an id of 19 digits would be rounded
// if it were read as a number.
test.each([
  [
    'long ids keep their digits',
    '{"id":1234567890123456789,"data":-1234567890123456789}',
    { id: '1234567890123456789', data: '-1234567890123456789' }
  ],
  [
    'short ids are text, too, and so are phone numbers',
    '{"userId":8,"userIds":[8,null,9],"ids":["7"],"phone":13800000008,"phoneNumber":"110"}',
    { userId: '8', userIds: ['8', '9'], ids: ['7'], phone: '13800000008', phoneNumber: '110' }
  ],
  [
    'figures are numbers',
    '{"paid":8,"lat":30.12345678901234567,"days":[1,null,3]}',
    { paid: 8, lat: 30.123456789012344, days: [1, undefined, 3] }
  ],
  [
    'what counts is a number, also where it is written as text',
    '{"userNum":"21229","totalElements":"9","count":["1","2"],"code":"7"}',
    { userNum: 21229, totalElements: 9, count: [1, 2], code: '7' }
  ],
  [
    'words stay where a number may be',
    '{"num":"","total":"007","score":"3.5分","count":null}',
    { num: '', total: '007', score: '3.5分' }
  ],
  ['a text may hold anything', '{"text":"\\"id\\": 1234567890123456789, [1]"}', { text: '"id": 1234567890123456789, [1]' }],
  ['null is the same as missing', '{"id":null,"rows":[null,{"name":null}]}', { rows: [{}] }]
])('%s', (_, text, value) => {
  // toEqual makes no difference between a property that is undefined and one that is absent.
  expect(parsed(text)).toEqual(value)
})
