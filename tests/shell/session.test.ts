/*
 * Checks that a stored ref follows `userId`: the same ref shows its default to user 2 and the
 * draft to user 1.
 */
import { expect, test } from 'vitest'
import { personalStoredRef, userId } from '@/core/session'

test('a draft is only there for the person who wrote it', () => {
  userId.value = '1'
  const draft = personalStoredRef('draft', '')
  draft.value = '检查护栏'
  expect(personalStoredRef('draft', '').value).toBe('检查护栏')
  userId.value = '2'
  expect(draft.value).toBe('')
  userId.value = '1'
  expect(draft.value).toBe('检查护栏')
})
