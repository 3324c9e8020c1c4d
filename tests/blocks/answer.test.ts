/*
 * Checks what useAnswer shows while questions change, fail, are repeated or are asked in another
 * session. A small back end holds questions back until a test lets them go, so the moment at which
 * a reply arrives is part of each case that uses it. The last two tests open several answers under
 * one key, 'duty', to see what passes from one to the next.
 */
import { nextTick, ref } from 'vue'
import { expect, test } from 'vitest'
import { useAnswer } from '@/core/answer'
import { token } from '@/core/session'

/** Answers with the month that was asked for, when it is let go. Nothing is known of 'never'. */
function backEnd() {
  const waiting: (() => void)[] = []
  return {
    answer: async () => {
      // The oldest question is let go first. With none waiting, nothing happens but the pause.
      waiting.shift()?.()
      await settled()
    },
    ask: async (month: string) => {
      await new Promise<void>((resolve) => waiting.push(resolve))
      return month === 'never' ? {} : { data: month }
    }
  }
}

/**
 * A timer runs after the promise callbacks that are already queued, so a reply has gone all the
 * way through when this resolves.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))

test('the answer to an earlier question is out of date at once, and gone when the next one fails', async () => {
  const { answer, ask } = backEnd()
  const month = ref('May')
  // An empty month makes the getter return '' instead of a promise, which means there is nothing
  // to ask.
  const duty = useAnswer(() => month.value && ask(month.value), { follows: [month] })
  const state = () => [duty.answer, duty.outdated, duty.failed]
  await answer()
  expect(state()).toEqual(['May', false, false])

  month.value = 'June'
  await nextTick()
  expect(state()).toEqual(['May', true, false])
  month.value = 'July'
  await nextTick()
  // This lets go the reply for June, which July has overtaken; it is dropped, and May stays as
  // outdated.
  await answer()
  expect(state()).toEqual(['May', true, false])
  await answer()
  expect(state()).toEqual(['July', false, false])

  month.value = 'never'
  await nextTick()
  await answer()
  expect(state()).toEqual([undefined, false, true])

  month.value = ''
  await nextTick()
  expect(state()).toEqual([undefined, false, false])
})

test('the last good answer stays while the same is asked again, also when that fails', async () => {
  const { answer, ask } = backEnd()
  // A plain variable that useAnswer cannot follow, so load() counts as the same question again and
  // May is not outdated.
  let month = 'May'
  const duty = useAnswer(() => ask(month))
  await answer()
  month = 'never'
  void duty.load()
  expect(duty.outdated).toBe(false)
  await answer()
  expect([duty.answer, duty.failed]).toEqual(['May', true])
})

test('what was seen last shows at once the next time, and only another answer takes it away', async () => {
  const open = (data?: string) => useAnswer(() => Promise.resolve({ data }), { keptAs: 'duty' })
  open('May')
  await settled()
  // Opened without data, it gets a reply that counts as failed, yet May was there before that.
  const refused = open()
  expect(refused.answer).toBe('May')
  await settled()
  expect([refused.answer, refused.failed]).toEqual(['May', true])
  expect(open().answer).toBe('May')
  // An empty text is an answer too, though falsy, and takes the place of May.
  open('')
  await settled()
  expect(open().answer).toBe('')
})

test('nothing of an earlier session is seen in the next, be it answered late', async () => {
  const { answer, ask } = backEnd()
  const open = () => useAnswer(() => ask('May'), { keptAs: 'duty' })
  token.value = 'first'
  open()
  await answer()
  expect(open().answer).toBe('May')
  token.value = 'second'
  // Lets go the question of the second open(), asked under 'first'. Its late reply must not be
  // kept for 'second'.
  await answer()
  expect(open().answer).toBeUndefined()
})
