import { expect, test } from 'vitest'
import { createMessages } from '../../src/areas/messages/chat/messages'

const message = (id: number, createTime: string, more = {}) => ({
  id: String(id),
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

const shown = ({ blocks }: ReturnType<typeof createMessages>) =>
  blocks.flatMap(({ messages }) => messages.map(({ id, showTime }) => (showTime ? `${id} timed` : id)))

test('the time stands above the first of a page and above what follows more than five minutes later', () => {
  const messages = createMessages()
  messages.addNewer([message(3, '08:00:00'), message(4, '08:05:00'), message(5, '08:10:01')])
  messages.addOlder([message(1, '07:59:00'), message(2, '07:59:30')])
  messages.addNewer([message(6, '08:15:01')])
  messages.addNewer([message(7, '08:20:02')])
  expect(shown(messages)).toEqual(['1 timed', '2', '3 timed', '4', '5 timed', '6', '7 timed'])
})

test('a message that comes twice is shown once, as it was last', () => {
  const messages = createMessages()
  const mine = message(1, '08:00:00', { isMine: true })
  messages.addNewer([mine])
  expect(messages.addNewer([{ ...mine, status: 'READ' }, message(2, '08:01:00')])).toHaveLength(1)
  messages.addOlder([mine])
  expect(shown(messages)).toEqual(['1 timed', '2'])
  expect(messages.blocks[0]?.messages[0]).toMatchObject({ status: 'READ', showTime: true })
})

test('a new message leaves all but the last few as they are', () => {
  const messages = createMessages()
  for (let id = 0; id < 100; id += 1) messages.addNewer([message(id, '08:00:00')])
  const before = messages.blocks.map((block) => block.messages)
  messages.addNewer([message(100, '08:00:00')])
  expect(messages.blocks.filter((block, index) => block.messages !== before[index])).toHaveLength(1)
})
