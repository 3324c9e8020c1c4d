import type { Action } from '@/components/action'
import type { BatchOptions } from '@/components/useBatch'
import type { Received } from '@/core/operations'
import { usePage } from '@/core/page'
import { getResult, postResult } from '@/core/requests'
import type { AuditDecision, AuditItem } from './api'
import { findAll } from './findAll'

type Item = Pick<AuditItem, 'id'> & Partial<Pick<AuditItem, 'type'>>

const find = ({ id, type = 'ASSESSMENT' }: Item) =>
  getResult('api/app/work/workOrderAuditApi/get', { id, type }, { quiet: true })

/**
 * What an auditor does with what handlers have handed in, on the lists and on the page of one, which closes then.
 * `changed` hears of each try, and of what no longer waits.
 */
export function useAudit(changed: (gone?: readonly Item[]) => unknown, onOwnPage = false) {
  const { confirm, askText, toastSuccess } = usePage()

  async function decide(items: readonly Item[], ispass: AuditDecision['ispass'], auditMessage: string) {
    const params = Object.fromEntries(items.map(({ id, type = 'ASSESSMENT' }) => [id, type]))
    const lookUp = findAll(items, find, ({ type, material, assessment }) => {
      const submission = type === 'MATERIAL' ? material : assessment
      if (ispass === 'YES') return submission?.status === 'APPROVE'
      return submission?.status === 'REJECT' && submission.auditMessage === auditMessage
    })
    const decision = { auditMessage, ispass, params }
    const decided = await postResult('api/app/work/workOrderAuditApi/audit', decision, { masked: true, lookUp })
    if (decided) toastSuccess('审核成功', 2000, 2000, onOwnPage)
    void changed(decided && items)
    return decided
  }

  async function pass(items: readonly Item[]) {
    if (await confirm({ title: '', content: '是否确定审核通过', confirmText: '确定' })) await decide(items, 'YES', '')
  }

  const reject = (items: readonly Item[]) =>
    askText({
      title: '',
      content: '是否确定审核不通过？',
      placeholder: '请输入审核不通过的原因描述',
      confirmText: '确定',
      grave: true,
      send: (reason) => decide(items, 'NO', reason)
    })

  function actionsOf(item: Received<AuditItem>): Action[] {
    const pressPass = () => pass([item])
    if (item.status === 'REJECT') return [{ text: '重新审核', press: pressPass }]
    if (item.status !== 'NEW') return []
    return [
      { text: '审核通过', press: pressPass },
      { text: '审核不通过', look: 'plain', press: () => reject([item]) }
    ]
  }

  const batch: BatchOptions<Received<AuditItem>> = {
    what: '工单',
    actions: [
      { text: '审核通过', press: pass },
      { text: '审核不通过', look: 'plain', press: reject }
    ]
  }

  return { pass, reject, actionsOf, batch }
}
