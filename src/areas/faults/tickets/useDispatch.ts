import type { BatchOptions } from '@/components/useBatch'
import { usePage } from '@/core/page'
import { postResult } from '@/core/requests'
import { joinIds } from '@/core/text'
import type { ClosingReason } from './api'
import CloseDialog from './CloseDialog.vue'
import DispatchDialog, { type Target } from './DispatchDialog.vue'

type Reports = readonly { id: string }[]

/** What a dispatcher does with reports, on the list and on the page of one, which closes when that is done. */
export function useDispatch(onOwnPage = false) {
  const { openLayer, toastSuccess } = usePage()
  let last: Target = { innerOrOuter: 'INNER', merchantId: '' }

  async function dispatch(reports: Reports) {
    const ids = joinIds(reports)
    const send = ({ innerOrOuter }: Target, deptId: string) =>
      postResult('api/app/work/matterAssignApi/assign', { innerOrOuter, ids, deptId }, { masked: true })
    const chosen = await openLayer<Target>(DispatchDialog, { last, send })
    if (!chosen) return
    last = chosen
    toastSuccess('分配成功！', 2000, 2000, onOwnPage)
  }

  async function close(reports: Reports) {
    const ids = joinIds(reports)
    const send = (reason: ClosingReason) =>
      postResult('api/app/work/matterAssignApi/close', { ids, ...reason }, { masked: true })
    if (await openLayer<true>(CloseDialog, { send })) toastSuccess('关闭成功！', 2000, 2000, onOwnPage)
  }

  const batch: BatchOptions<{ id: string }> = {
    what: '工单',
    actions: [
      { text: '批量派单', press: dispatch },
      { text: '批量关闭', look: 'plain', press: close }
    ]
  }

  return { dispatch, close, batch }
}
