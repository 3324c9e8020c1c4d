import { createApp, h, nextTick, ref } from 'vue'
import { expect, test } from 'vitest'
import { useBatch, type Batch } from '@/components/useBatch'
import { usePagedList, type PagedRows } from '@/components/usePagedList'
import { createScroller, providePage } from '@/platform/pages'

interface Ticket {
  id: string
  open: boolean
}

/** A page with a list of four tickets, of which the second is closed. */
async function openPage() {
  const tickets = ['a', 'b', 'c', 'd'].map((id): Ticket => ({ id, open: id !== 'b' }))
  const backHandlers = new Set<() => boolean>()
  const sent: string[] = []
  let list!: PagedRows<Ticket>
  let batch!: Batch<Ticket>
  const List = {
    setup() {
      const load = () => Promise.resolve({ data: { content: tickets.map((ticket) => ({ ...ticket })) } })
      list = usePagedList<Ticket>(load)
      const press = (ticked: readonly Ticket[]) => sent.push(ticked.map(({ id }) => id).join(''))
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
  await list.loadNext()
  batch.enter()
  return { tickets, sent, list, batch, goBack: () => [...backHandlers].some((handler) => handler()) }
}

test('what somebody else has taken meanwhile drops out of the ticks', async () => {
  const { tickets, sent, list, batch } = await openPage()
  await batch.actions[0]!.press()
  batch.toggleAll()
  expect(batch.hasAll).toBe(true)
  tickets.splice(0, 1)
  tickets[1]!.open = false
  await list.refresh()
  await nextTick()
  await batch.actions[0]!.press()
  expect(sent).toEqual(['d'])
})

test('going back first leaves the mode, and takes the ticks away', async () => {
  const { batch, list, goBack } = await openPage()
  batch.toggle(list.rows[0]!)
  expect([goBack(), batch.on, batch.ticked]).toEqual([true, false, []])
  expect(goBack()).toBe(false)
})
