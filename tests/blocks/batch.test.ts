/*
 * Ticks rows of a paged list, presses a batch action and compares the ids that were sent, while
 * the tickets change as if somebody else had taken them. openPage mounts the list and the batch in
 * a small app and hands out the array from which pages are cut, so a test changes the array and
 * then refreshes. The action notes the ids and loads the list again, but takes no ticket away
 * itself.
 */
import { createApp, h, nextTick, ref } from 'vue'
import { expect, test } from 'vitest'
import { useBatch, type Batch } from '@/components/useBatch'
import { usePagedList, type PagedRows } from '@/components/usePagedList'
import { createScroller, providePage } from '@/platform/pages'

interface Ticket {
  id: string
  open: boolean
}

/** A page with a list of tickets, of which the second is closed. Whatever is done is refused. */
async function openPage(ids = 'abcd') {
  const tickets = [...ids].map((id): Ticket => ({ id, open: id !== 'b' }))
  const backHandlers = new Set<() => boolean>()
  const sent: string[] = []
  let list!: PagedRows<Ticket>
  let batch!: Batch<Ticket>
  const List = {
    setup() {
      list = usePagedList<Ticket>(({ pageNumber, pageSize }) => {
        const content = tickets.slice((pageNumber - 1) * pageSize, pageNumber * pageSize)
        // The rows are copies, so a change in tickets reaches the list only when its page is
        // loaded again.
        return Promise.resolve({ data: { content: content.map((ticket) => ({ ...ticket })) } })
      })
      const press = (ticked: readonly Ticket[]) => {
        sent.push(ticked.map(({ id }) => id).join(''))
        return list.refresh()
      }
      batch = useBatch(list, { what: '工单', mayTick: ({ open }) => open, actions: [{ text: '关闭', press }] })
      return () => []
    }
  }
  createApp({
    setup() {
      providePage({ scroller: createScroller(), backHandlers } as Parameters<typeof providePage>[0], ref(null))
      return () => h(List)
    }
  }).mount(document.createElement('div'))
  // Loads page after page to the end, so that the tests start with every ticket in the list.
  while (list.status !== 'noMore') await list.loadNext()
  batch.enter()
  return { tickets, sent, list, batch, goBack: () => [...backHandlers].some((handler) => handler()) }
}

test('what somebody else has taken meanwhile drops out of the ticks', async () => {
  const { tickets, sent, list, batch } = await openPage()
  // Nothing is ticked yet, so this press must send nothing: at the end sent holds 'd' alone.
  await batch.actions[0]!.press()
  // Ticks a, c and d. The closed b may not be ticked, and hasAll is true without it.
  batch.toggleAll()
  expect(batch.hasAll).toBe(true)
  tickets.splice(0, 1)
  // With a gone the array is b, c, d, so index 1 is c. Once c is closed, d is the one tick left.
  tickets[1]!.open = false
  await list.refresh()
  await nextTick()
  await batch.actions[0]!.press()
  expect(sent).toEqual(['d'])
})

test('a row that was taken far above the user is gone after one refusal, and the other ticks stay', async () => {
  const letters = 'abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ'
  const { tickets, sent, list, batch } = await openPage(letters)
  // The user looks at the last rows of 52, far from 'c' at index 2, which is taken next.
  list.lookAt(40, 51)
  await list.refresh()
  batch.toggleAll()
  tickets.splice(2, 1)
  // The list doesn't know yet that c is gone and still sends it. The refresh within this press
  // must drop it, so the second press sends the same letters without c.
  await batch.actions[0]!.press()
  await batch.actions[0]!.press()
  expect(sent).toEqual([letters.replace('b', ''), letters.replace('bc', '')])
})

test('going back first leaves the mode, and takes the ticks away', async () => {
  const { batch, list, goBack } = await openPage()
  batch.toggle(list.rows[0]!)
  expect([goBack(), batch.on, batch.ticked]).toEqual([true, false, []])
  expect(goBack()).toBe(false)
})
