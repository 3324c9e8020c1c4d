/*
 * Lets a dispatcher assign reports to somebody or close them, one or several at a time. Both ways
 * run through `ask`, which gets a dialog, its props and a `take` that sends what was entered.
 * `take` posts through `postOnce` and gives it the checks from `lookAt`, which read the reports
 * anew and compare their status. The last assignee is kept between dialogs.
 */
import type { BatchOptions } from '@/components/useBatch'
import { useAnswer } from '@/core/answer'
import { postOnce, readAll } from '@/core/once'
import type { Received } from '@/core/operations'
import { getList, getReply } from '@/core/requests'
import { userName } from '@/core/session'
import { joinIds } from '@/core/text'
import type { ClosingReason, FaultReport } from './api'
import CloseDialog from './CloseDialog.vue'
import DispatchDialog, { type Assignee } from './DispatchDialog.vue'
import { useCloseReasons } from './useCloseReasons'
import { useStepDialog, type StepOptions } from './useStepDialog'

type Report = Received<FaultReport>

/** What has become of reports that were still to be dispatched */
const lookAt = (reports: readonly Report[], isDone: (report: Report) => boolean) => ({
  // One request for each report, although assigning and closing send all ids in a single one.
  find: (options: object) => readAll(reports.map(({ id }) => getReply('api/app/work/matterAssignApi/info', { id }, options))),
  isDone: (found: readonly Report[]) => found.every(isDone),
  // One report that has left NEW is enough to make this false for the whole batch.
  isOpen: (found: readonly Report[]) => found.every(({ matterStatus }) => matterStatus === 'NEW')
})

/**
 * What a dispatcher does with reports, on the list and on the page of one. `changed` hears of each try, and of the reports
 * that are no longer to be dispatched.
 */
export function useDispatch(changed: (...gone: Report[]) => unknown, options: StepOptions = {}) {
  const ask = useStepDialog(changed, options)
  const reasons = useCloseReasons()
  const merchants = useAnswer(() => getList('api/app/work/matterAssignApi/merchantList'))
  // Belongs to one call of `useDispatch`: a page that calls it anew starts with 'INNER' again.
  let last: Assignee = { innerOrOuter: 'INNER', merchantId: '' }

  const dispatch = (reports: readonly Report[]) =>
    ask(reports, {
      name: 'faultDispatch',
      dialog: DispatchDialog,
      props: { last, merchants },
      success: '分配成功！',
      take(assignee: Assignee, deptId: string) {
        // Kept before the request goes out, so the next dialog starts with this choice even if
        // sending fails.
        last = assignee
        const assignment = { innerOrOuter: assignee.innerOrOuter, ids: joinIds(reports), deptId }
        // ASSIGNED alone could be a colleague's doing, so the name must match, too. A report
        // without `assignerName` counts as the user's own, because the default is their name.
        const isMine = ({ matterStatus, assignerName = userName.value }: Report) =>
          matterStatus === 'ASSIGNED' && assignerName === userName.value
        return postOnce('api/app/work/matterAssignApi/assign', assignment, lookAt(reports, isMine))
      }
    })

  const close = (reports: readonly Report[]) =>
    ask(reports, {
      name: 'faultReportClosing',
      dialog: CloseDialog,
      props: { reasons },
      success: '关闭成功！',
      take(reason: ClosingReason) {
        // Here the status is enough: a report that a colleague has closed counts as done as well.
        const look = lookAt(reports, ({ matterStatus }) => matterStatus === 'CLOSE')
        return postOnce('api/app/work/matterAssignApi/close', { ids: joinIds(reports), ...reason }, look)
      }
    })

  /** For several at once */
  const together: BatchOptions<Report> = {
    what: '工单',
    actions: [
      { text: '批量派单', press: dispatch },
      { text: '批量关闭', look: 'plain', press: close }
    ]
  }

  return { dispatch, close, together }
}
