/*
 * Counts what waits for a person. One table maps counter keys to functions that take the user and
 * return a number; the full reply runs all of them, while a single module's number comes from the
 * one counter that its badge names. The total adds up the modules that codesOf grants the user, so
 * it can differ from the sum of the counters.
 */
import type { CounterKey, WorkbenchCounters } from '../../src/core/operations'
import { workObjList, type ModuleCode } from '../../src/shared/functions/workObjList.ts'
import { approvalCounters } from '../approvals/approvals.ts'
import { openEventTasks } from '../emergencies/tasks.ts'
import { codesOf } from './functions.ts'
import { toTakeOver } from '../duty/handover.ts'
import { unseenReturns } from '../visitors/lostAndFound.ts'
import { unreadMessages } from '../messages/messages.ts'
import { ownArticles } from '../news/news.ts'
import { toHandOut } from '../faults/handOuts.ts'
import { openTasks } from '../patrols/patrolTasks.ts'
import { askedToCall } from '../people/calls.ts'
import type { Person } from '../people/people.ts'
import { toCarryOut } from '../faults/handledWorkOrders.ts'
import { toDispatch } from '../faults/matters.ts'
import { toAudit, toHandle } from '../faults/ticketOperations.ts'

/** What waits for a person, by the counter that tells it. Each area adds its own. */
const counters: Partial<Record<CounterKey, (user: Person) => number>> = {
  userTotalNum: unreadMessages,
  userAuthorityNum: askedToCall,
  versionNum: () => 1,
  touristServicesNum: unseenReturns,
  chapterCollectionNum: (user) => ownArticles(user, 'collection').length,
  chapterPraiseNum: (user) => ownArticles(user, 'praise').length,
  chapterCommentNum: (user) => ownArticles(user, 'comment').length,
  chapterShareNum: (user) => ownArticles(user, 'share').length,
  securityEventTaskNum: openEventTasks,
  ...approvalCounters,
  materialHandedOutNum: toHandOut,
  handoverToUserNum: toTakeOver,
  workOrderHandleNum: toCarryOut,
  workOrderAssignNum: toDispatch,
  GUZHANGDANCHULI: toHandle,
  WEIXIUSHENHE: toAudit,
  XUNJIANRENWU: openTasks
}

/** How much waits for the person in the work module with this menu code. */
export function waitingIn(code: ModuleCode, user: Person): number {
  // A module without a badge, or with a badge that has no counter in the table, comes to 0.
  const badge = workObjList[code].badge
  return (badge && counters[badge]?.(user)) ?? 0
}

export function countsOf(user: Person): WorkbenchCounters {
  const counts = Object.fromEntries(Object.entries(counters).map(([key, count]) => [key, count(user)]))
  // Goes by module, not by counter: a counter that is no badge of the user's modules is in the
  // reply but not in this total.
  const waiting = codesOf(user).reduce((total, code) => total + waitingIn(code, user), 0)
  return { ...counts, workbenchMessageTotal: waiting }
}
