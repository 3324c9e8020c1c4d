import type { Action } from '@/components/action'
import type { BatchOptions } from '@/components/useBatch'
import { draftText } from '@/core/drafts'
import { toast } from '@/core/feedback'
import { postOnce, readAll } from '@/core/once'
import type { Answers, Received } from '@/core/operations'
import { usePage } from '@/core/page'
import { getReply, type RequestOptions } from '@/core/requests'
import { userName } from '@/core/session'
import { masked } from '@/core/waiting'
import type { AuditDecision } from './api'
import type { Audited } from './audits'
import { nameOfAnswers, type StepOptions } from './useStepDialog'

type Ticket = Received<Answers<'api/app/work/workOrderAuditApi/get'>>

const reasonOf = (items: readonly Audited[]) =>
  draftText(nameOfAnswers(`ticketRejection.${items[0]?.type ?? 'ASSESSMENT'}`, items))

const submissionOf = ({ type, material, assessment }: Ticket) => (type === 'MATERIAL' ? material : assessment)

/**
 * What an auditor does with what handlers have handed in, on the lists and on the page of one. `changed` hears of each
 * try, and of what no longer waits.
 */
export function useAudit(changed: (...gone: Audited[]) => unknown, { onOwnPage }: StepOptions = {}) {
  const { confirm, askText, toastSuccess, closeWithSuccess } = usePage()
  const tellSuccess = onOwnPage ? closeWithSuccess : toastSuccess

  /** Answers nothing where it couldn't be sent, and `false` where somebody else was faster. */
  async function decide(items: readonly Audited[], ispass: AuditDecision['ispass'], auditMessage: string) {
    const wanted = ispass === 'YES' ? 'APPROVE' : 'REJECT'
    const find = (options: RequestOptions) =>
      readAll(items.map(({ id, type = 'ASSESSMENT' }) => getReply('api/app/work/workOrderAuditApi/get', { id, type }, options)))
    /** Records needn't have a status: only one that differs tells of a colleague. */
    function isAsSeen(ticket: Ticket, place: number) {
      const [seen, now] = [items[place]?.status, submissionOf(ticket)?.status]
      return !seen || !now || seen === now
    }
    function isOwn(ticket: Ticket) {
      const { status, auditMessage: message = auditMessage } = submissionOf(ticket) ?? {}
      const { name = userName.value } = ticket.processList?.findLast(({ finished }) => finished) ?? {}
      return status === wanted && name === userName.value && (wanted === 'APPROVE' || message === auditMessage)
    }

    // The back end takes a second verdict, too: nobody is to pass unseen what a colleague has rejected.
    const now = await masked(find({}))
    if (!now || now.error) return void changed()
    if (now.data?.some((ticket, place) => !isAsSeen(ticket, place) && submissionOf(ticket)?.status !== wanted)) {
      toast('已有同事审核，请查看后再决定')
      void changed()
      return false
    }

    const params = Object.fromEntries(items.map(({ id, type = 'ASSESSMENT' }) => [id, type]))
    const decided = await postOnce(
      'api/app/work/workOrderAuditApi/audit',
      { auditMessage, ispass, params },
      {
        find,
        isDone: (tickets) => tickets.every(isOwn),
        isOpen: (tickets) => tickets.every(isAsSeen)
      }
    )
    if (decided) {
      reasonOf(items).value = ''
      tellSuccess('审核成功')
    }
    void changed(...(decided ? items : []))
    return decided
  }

  async function pass(items: readonly Audited[]) {
    if (await confirm({ title: '', content: '是否确定审核通过', confirmText: '确定' })) await decide(items, 'YES', '')
  }

  const reject = (items: readonly Audited[]) =>
    askText({
      title: '',
      content: '是否确定审核不通过？',
      placeholder: '请输入审核不通过的原因描述',
      confirmText: '确定',
      grave: true,
      text: reasonOf(items),
      send: async (reason) => (await decide(items, 'NO', reason)) !== undefined
    })

  function actionsOf(item: Audited): Action[] {
    const pressPass = () => pass([item])
    if (item.status === 'REJECT') return [{ text: '重新审核', press: pressPass }]
    if (item.status !== 'NEW') return []
    return [
      { text: '审核通过', press: pressPass },
      { text: '审核不通过', look: 'plain', press: () => reject([item]) }
    ]
  }

  /** For several at once */
  const together: BatchOptions<Audited> = {
    what: '工单',
    actions: [
      { text: '审核通过', press: pass },
      { text: '审核不通过', look: 'plain', press: reject }
    ]
  }

  return { pass, reject, actionsOf, together }
}
