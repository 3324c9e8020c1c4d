import { expect, test } from 'vitest'
import { createMessages } from '../../src/areas/messages/chat/messages'

const message = (id: number, createTime = '08:00:00', more = {}) => ({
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
  const { merge } = messages
  merge([message(3, '08:00:00'), message(4, '08:05:00'), message(5, '08:10:01')])
  merge([message(1, '07:59:00'), message(2, '07:59:30')])
  merge([message(6, '08:15:01')])
  merge([message(7, '08:20:02')])
  expect(shown(messages)).toEqual(['1 timed', '2', '3 timed', '4', '5 timed', '6', '7 timed'])
})

test('whatever order they come in, each stands once where it belongs, as it was last', () => {
  const { blocks, merge } = createMessages()
  const all = Array.from({ length: 60 }, (_, index) => message(index + 95))
  const [early, middle, late] = [all.slice(0, 12), all.slice(12, 47), all.slice(47)]
  merge(early)
  merge([...late].reverse())
  expect(merge([...middle, ...late]).added).toHaveLength(35)
  expect(merge(all)).toEqual({ added: [], changed: false })
  expect(merge([message(100, '08:00:00', { status: 'READ' })])).toEqual({ added: [], changed: true })
  expect(blocks.flatMap(({ messages }) => messages.map(({ id }) => Number(id)))).toEqual(all.map(({ id }) => Number(id)))
  expect(blocks.flatMap(({ messages }) => messages).filter(({ status }) => status === 'READ')).toHaveLength(1)
  expect(Math.max(...blocks.map(({ messages }) => messages.length))).toBeLessThanOrEqual(10)
})

test('a new message leaves all but the last few as they are', () => {
  const { blocks, merge } = createMessages()
  for (let id = 0; id < 100; id += 1) merge([message(id)])
  const before = blocks.map((block) => block.messages)
  merge([message(100)])
  expect(blocks.filter((block, index) => block.messages !== before[index])).toHaveLength(1)
})
