/*
 * Checks how a conversation is put together from pages, which the back end answers in order, and
 * from messages that come one by one. A page settles the order of what it holds, and a page that
 * shares nothing with what is known leaves a gap. The tests go on as a chat would: they ask for
 * the gap, fetch the page before that message, and repeat this until there is none.
 */
import { expect, test } from 'vitest'
import { createMessages } from '../../src/areas/messages/chat/messages'

const message = (id: string, createTime = '08:00:00', more = {}) => ({
  id,
  createTime: `2026-10-01 ${createTime}`,
  messageType: 'TEXT' as const,
  content: '',
  isMine: false,
  status: 'UNREAD' as const,
  userId: '7',
  userName: '',
  avatar: '',
  ...more
})

type Messages = ReturnType<typeof createMessages>

/**
 * Writes the messages as short words, so that one comparison covers both their order and the times
 * above them.
 */
const shown = ({ messages }: Messages) => messages.value.map(({ id, showTime }) => (showTime ? `${id} timed` : id))
const order = ({ messages }: Messages) => messages.value.map(({ id }) => id).join('')
/**
 * Each letter becomes a message, and all get the same time, so the time can't decide their order.
 */
const page = (ids: string) => [...ids].map((id) => message(id))

test('the time stands above the first of a page and above what follows more than five minutes later', () => {
  const messages = createMessages()
  // From c to d it is exactly five minutes, which isn't enough; from d to e it is 5:01, so e gets
  // a time.
  messages.addPage([message('c', '08:00:00'), message('d', '08:05:00'), message('e', '08:10:01')])
  // The second argument names the message that this older page goes before. c keeps its time
  // though b is just 30 seconds older, because it still begins its page.
  messages.addPage([message('a', '07:59:00'), message('b', '07:59:30')], 'c')
  messages.add([message('f', '08:15:01')])
  messages.add([message('g', '08:20:02')])
  expect(shown(messages)).toEqual(['a timed', 'b', 'c timed', 'd', 'e timed', 'f', 'g timed'])
})

test('pages say in which order messages stand, whatever comes between them, and find together', () => {
  const messages = createMessages()
  messages.addPage(page('qxa'))
  // All of them were written in the same minute, and the own one wasn't the first.
  messages.add(page('m'))
  messages.add(page('z'))
  expect(order(messages)).toBe('qxamz')
  // m had come before z by itself, but the page has them the other way round, and the page wins.
  messages.addPage(page('xazm'))
  expect(order(messages)).toBe('qxazm')
  expect(messages.gap()).toBeUndefined()

  // Who was away for long gets the newest first.
  messages.addPage(page('tb'))
  // Neither t nor b is known yet, so what lies before t is open.
  expect(messages.gap()).toBe('t')
  messages.addPage(page('kg'), 't')
  expect(messages.gap()).toBe('k')
  // z and m are known, so this page ties the newer part to the older one and the gap closes.
  messages.addPage(page('zmw'), 'k')
  expect(messages.gap()).toBeUndefined()
  messages.addPage(page('hc'), 'q')
  // An answer that was on its way while another message came
  messages.add(page('n'))
  // The page doesn't know n yet. It brings nothing new, so the result is empty, and n stays last.
  expect(messages.addPage(page('gtb'))).toEqual([])
  expect(order(messages)).toBe('hcqxazmwkgtbn')
})

test('what comes to an empty conversation is there from its beginning', () => {
  const messages = createMessages()
  messages.addPage([])
  messages.add(page('ca'))
  messages.addPage(page('bd'))
  expect(messages.gap()).toBe('b')
  messages.addPage(page('ca'), 'b')
  // c and a were there already, but had come by themselves. No page has told yet what stands
  // before c, so that stays open until the empty page answers it.
  expect(messages.gap()).toBe('c')
  messages.addPage([], 'c')
  expect(messages.gap()).toBeUndefined()
  expect(order(messages)).toBe('cabd')
})

test('what has come by itself stands by its time, and is brought up to date', () => {
  const messages = createMessages()
  messages.add([message('b', '08:00:02')])
  messages.add([message('a', '08:00:01')])
  expect(order(messages)).toBe('ab')
  // The same id doesn't add a second message; the known one takes the new status and is returned
  // as changed.
  expect(messages.add([message('b', '08:00:02', { status: 'READ' })])).toHaveLength(1)
  expect(messages.messages.value.map(({ status }) => status)).toEqual(['UNREAD', 'READ'])
})

test('who has read one of the own messages has read those before it, which nobody asks for again', () => {
  const messages = createMessages()
  const own = (id: string, status: 'READ' | 'UNREAD') => message(id, '08:00:00', { isMine: true, status })
  messages.addPage([own('a', 'UNREAD'), message('b'), own('c', 'UNREAD')])
  // Only c is reported as read. That carries over to a, which is older and also one's own, but
  // neither to b from the other side nor to the later d.
  messages.addPage([own('c', 'READ'), own('d', 'UNREAD')])
  expect(messages.messages.value.map(({ id, status }) => id + status).join(' ')).toBe('aREAD bUNREAD cREAD dUNREAD')
})
