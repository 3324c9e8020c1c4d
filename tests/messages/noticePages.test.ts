/*
 * Checks which page a notice leads to, as a table of channel, subject and id against the finished
 * address. The target is turned into an address first, so the encoding of its query is covered
 * too.
 */
import { expect, test } from 'vitest'
import { addressOf, textsOf } from '@/platform/pages/address'
import { pageOfNotice } from '../../src/areas/messages/centre/noticePages'

const work = '/pages/index/workList'

// An empty id or 0 leads to the list instead of the details. The same subject can lead elsewhere
// in another channel, as WORK_ORDER does, and toString must not be found just because every plain
// object inherits it.
test.each([
  ['WORK', 'MY_LEAVE', '42', `${work}/leave/details/details?id=42`],
  ['WORK', 'MY_LEAVE', '', `${work}/leave/records/records`],
  ['WORK', 'MY_LEAVE', 0, `${work}/leave/records/records`],
  ['WORK', 'LEAVE', '42', `${work}/approval/leave/index`],
  ['WORK', 'SECURITYEVENTTASK', 5, '/pages/security/level/details?id=5&type=ING'],
  ['WORK', 'DEPT_ASSESSMENT_SCORE_MANAGER', '3', `${work}/departExam/detail/examScore?id=3&isSendPerson=true&isSend=0`],
  ['WORK', 'WORK_ORDER', '7', `${work}/workOrder/receiving/dispose/dispose?id=7`],
  ['WORK_ORDER', 'WORK_ORDER', '7', `${work}/workOrder/trouble/troubleDetail?id=7`],
  ['WORK', 'PATROL_TASK', '9', `${work}/polling/task/pollingTaskDetail?id=9&type=0`],
  ['WORK_ORDER', 'PATROL_TASK', '9', `${work}/polling/task/pollingTaskDetail?id=9&type=0`],
  ['SYSTEM', 'STUDY', 'a&b', `${work}/news/details/details?id=a%26b`],
  ['SYSTEM', 'LEAVE', '1', undefined],
  ['WORK', 'SECURITYEVENT', '1', undefined],
  ['WORK', 'toString', '1', undefined],
  ['WORK', undefined, undefined, undefined]
] as const)('a notice of %s about %s %s leads to %s', (channel, subType, applyId, page) => {
  const target = pageOfNotice(channel, { subType, applyId } as never)
  // Without a target this stays undefined, which is what the rows without a page expect.
  expect(target && addressOf(target.path, textsOf(target.query))).toBe(page)
})
