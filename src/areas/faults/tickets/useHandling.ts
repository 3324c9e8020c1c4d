/*
 * Decides which buttons a fault ticket shows and carries out the two steps that need no page of
 * their own, starting and closing. The steps come from stepsOf for the signed-in user, are
 * narrowed by where the ticket is shown, and are then bound to that ticket. The batch actions run
 * the same start and close with several tickets, so both take an array throughout. Each sends its
 * request along with a way to look the tickets up and a test of whether the step has already taken
 * effect.
 */
import type { Action } from '@/components/action'
import type { BatchOptions } from '@/components/useBatch'
import type { Received } from '@/core/operations'
import { usePage } from '@/core/page'
import { getReply } from '@/core/requests'
import { userId, userName } from '@/core/session'
import { joinIds } from '@/core/text'
import type { ClosingReason, FaultTicket } from './api'
import CloseDialog from './CloseDialog.vue'
import { mayTick, stepsOf, type Step } from './ticketSteps'
import { useCloseReasons } from './useCloseReasons'
import { useStepDialog, type StepOptions } from './useStepDialog'
import { getOnce, postOnce, readAll } from '@/core/once'

type Ticket = Received<FaultTicket>

/**
 * Takes the tickets first and the request options later, so that the caller of the look-up can
 * supply them. The info request knows one id, hence a request per ticket, while the steps
 * themselves send all ids joined.
 */
const find = (tickets: readonly Ticket[]) => (options: object) =>
  readAll(tickets.map(({ id }) => getReply('api/app/work/workOrderHandleNewApi/info', { id }, options)))

/**
 * What a handler does with tickets, on the list and on the page of one. `changed` hears of each try, and of the tickets
 * that are no longer to be handled.
 */
export function useHandling(changed: (...gone: Ticket[]) => unknown, options: StepOptions = {}) {
  const { openPage, confirm, toastSuccess, later } = usePage()
  const ask = useStepDialog(changed, options)
  const reasons = useCloseReasons()

  // Declining ends here with undefined, before any request and without a call of changed. After a
  // try changed is called with no tickets, even on success, because a started ticket still has to
  // be handled.
  async function start(tickets: readonly Ticket[]) {
    if (!(await confirm({ title: '', content: '是否确定进行处理', confirmText: '确定' }))) return undefined
    // The status alone isn't enough: a ticket that a colleague started is PROCESSING too, but has
    // another handleUserId.
    const isMine = ({ orderStatus, handleUserId }: Ticket) => orderStatus === 'PROCESSING' && handleUserId === userId.value
    const started = await getOnce(
      'api/app/work/workOrderHandleNewApi/processing',
      { ids: joinIds(tickets) },
      {
        find: find(tickets),
        // With three tickets of which two are under way for this user, the step doesn't count as
        // done.
        isDone: (found) => found.every(isMine)
      }
    )
    if (started) toastSuccess('处理成功')
    void changed()
    return started
  }

  // Goes through the same confirmation as the batch, as an array of one. The page for handling
  // opens only if the start came out truthy, so declining leaves the user where they are.
  async function startOne(ticket: Ticket) {
    if (await start([ticket])) later(() => openPage('/pages/index/workList/workOrder/trouble/toDeal', { id: ticket.id }))
  }

  // Unlike start, closing leaves the call of changed to the step dialog, which passes these
  // tickets as gone once the request has succeeded.
  const close = (tickets: readonly Ticket[]) =>
    ask(tickets, {
      name: 'ticketClosing',
      dialog: CloseDialog,
      props: { reasons },
      success: '关闭成功',
      take(reason: ClosingReason) {
        // A closed ticket whose closerName is undefined counts as closed by this user, since the
        // default fills in their own name. Only a different name tells that somebody else closed
        // it.
        const isMine = ({ orderStatus, closerName = userName.value }: Ticket) =>
          orderStatus === 'CLOSE' && closerName === userName.value
        return postOnce(
          'api/app/work/workOrderHandleNewApi/close',
          { ids: joinIds(tickets), ...reason },
          {
            find: find(tickets),
            isDone: (found) => found.every(isMine),
            // Asks the rule that also offers the button, so a ticket counts as open as long as
            // this user could still close it.
            isOpen: (found) => found.every((ticket) => stepsOf(ticket, userId.value).includes('close'))
          }
        )
      }
    })

  // Keyed by Step, so a step added to that type doesn't compile until it has an entry here. These
  // press functions want the ticket, which actionsOf supplies.
  const steps: Record<Step, Omit<Action, 'press'> & { press: (ticket: Ticket) => unknown }> = {
    start: { text: '开始处理', press: startOne },
    assess: {
      text: '故障评估',
      look: 'soft',
      press: ({ id }) => openPage('/pages/index/workList/workOrder/trouble/assessFault', { id })
    },
    complete: { text: '完工交单', press: ({ id }) => openPage('/pages/index/workList/workOrder/trouble/toDeal', { id }) },
    assessAgain: {
      text: '重新提交评估',
      press: ({ id }) => openPage('/pages/index/workList/workOrder/trouble/assessFault', { id })
    },
    declareAgain: {
      text: '重新提交申报',
      press: ({ id }) => openPage('/pages/index/workList/workOrder/trouble/toDeal', { id })
    },
    close: { text: '关闭', look: 'plain', press: (ticket) => close([ticket]) }
  }

  /** Parts that were granted are not given up without a look at the ticket. */
  const isHere = (name: Step, { orderStatus }: Ticket) =>
    options.onOwnPage || name !== 'close' || orderStatus !== 'MATERIAL_AUDIT'

  // Keeps the order that stepsOf gives. On a list, a ticket in MATERIAL_AUDIT loses its close
  // button here, while on its own page it keeps it.
  const actionsOf = (ticket: Ticket): Action[] =>
    stepsOf(ticket, userId.value)
      .filter((name) => isHere(name, ticket))
      .map((name) => ({
        ...steps[name],
        // It waits for the audit of the parts.
        disabled: name === 'complete' && ticket.orderStatus === 'MATERIAL',
        // Has to come after the spread, whose press still expects a ticket; this one replaces it
        // and needs no argument.
        press: () => steps[name].press(ticket)
      }))

  /** For several at once */
  const together: BatchOptions<Ticket> = {
    what: '工单',
    // The outer name is the property and the inner one the imported rule, which also needs to know
    // who is signed in.
    mayTick: (ticket) => mayTick(ticket, userId.value),
    actions: [
      { text: '批量开始处理', press: start },
      { text: '批量关闭', look: 'plain', press: close }
    ]
  }

  return { actionsOf, together }
}
