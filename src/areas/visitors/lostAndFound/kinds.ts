import type { NoticeType } from './api'

/** How pages are told the kind: 1 for things that were found, 2 for those that visitors miss. */
export type TypeId = 1 | 2

interface Kind {
  typeId: TypeId
  type: NoticeType
  title: string
  /** What closes a notice, and what is asked before */
  close: string
  question: string
}

const found: Kind = { typeId: 1, type: 'FOUND', title: '拾物招领', close: '认领', question: '确认认领该物品？' }
const lost: Kind = { typeId: 2, type: 'LOST', title: '游客报失', close: '捡到了', question: '确认捡到了该物品？' }

export const kindOf = (typeId: `${TypeId}` | undefined) => (typeId === '2' ? lost : found)
