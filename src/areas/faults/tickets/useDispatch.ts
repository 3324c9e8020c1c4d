import type { BatchOptions } from '@/components/useBatch'
import { useAnswer } from '@/core/answer'
import { usePage } from '@/core/page'
import { getResult, postResult } from '@/core/requests'
import { userName } from '@/core/session'
import { joinIds } from '@/core/text'
import type { ClosingReason } from './api'
import CloseDialog from './CloseDialog.vue'
import DispatchDialog, { type Target } from './DispatchDialog.vue'
import { findAll } from './findAll'
import { useCloseReasons } from './useCloseReasons'

type Reports = readonly { id: string }[]

const find = ({ id }: Reports[number]) => getResult('api/app/work/matterAssignApi/info', { id }, { quiet: true })

/**
 * What a dispatcher does with reports, on the list and on the page of one, which closes when that is done. `changed`
 * hears of each try, and of the reports that are no longer to be dispatched.
 */
export function useDispatch(changed: (gone?: Reports) => unknown, onOwnPage = false) {
  const { openLayer, toastSuccess } = usePage()
  const reasons = useCloseReasons()
  const merchants = useAnswer(() => getResult('api/app/work/matterAssignApi/merchantList'))
  let last: Target = { innerOrOuter: 'INNER', merchantId: '' }

  async function dispatch(reports: Reports) {
    const ids = joinIds(reports)
    const lookUp = findAll(
      reports,
      find,
      ({ matterStatus, assignerName }) => matterStatus === 'ASSIGNED' && assignerName === userName.value
    )
    async function send({ innerOrOuter }: Target, deptId: string) {
      const target = { innerOrOuter, ids, deptId }
      const sent = await postResult('api/app/work/matterAssignApi/assign', target, { masked: true, lookUp })
      void changed(sent && reports)
      return sent
    }
    const chosen = await openLayer<Target>(DispatchDialog, { last, merchants, send })
    if (!chosen) return false
    last = chosen
    toastSuccess('分配成功！', 2000, 2000, onOwnPage)
    return true
  }

  async function close(reports: Reports) {
    const ids = joinIds(reports)
    const lookUp = findAll(reports, find, ({ matterStatus }) => matterStatus === 'CLOSE')
    async function send(reason: ClosingReason) {
      const sent = await postResult('api/app/work/matterAssignApi/close', { ids, ...reason }, { masked: true, lookUp })
      void changed(sent && reports)
      return sent
    }
    if (!(await openLayer<true>(CloseDialog, { reasons, send }))) return false
    toastSuccess('关闭成功！', 2000, 2000, onOwnPage)
    return true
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
