/*
 * Loads the choice of cards first and then the content of each chosen card. The three content
 * answers depend on that choice through has, so a card that isn't chosen sends no request.
 */
import { useAnswer } from '@/core/answer'
import { getResult } from '@/core/requests'
import type { CardKind } from './api'
import { findMeetings } from './meetings'

/** Which cards the workbench shows, and what is on them. */
export function useWorkbenchCards() {
  const chosen = useAnswer(() => getResult('api/app/user/WorkbenchCardApi/getWorkbenchCard'), {
    onShow: true,
    keptAs: 'cards'
  })
  // False until the choice has arrived, which holds the other requests back.
  const has = (kind: CardKind) => chosen.answer?.[kind] ?? false
  // The choice is passed as a getter, so it can be read afresh. Each kind doubles as the key its
  // answer is kept under, apart from 'cards'.
  const whileChosen = (kind: CardKind) => ({ follows: [() => has(kind)], onShow: true, keptAs: kind })

  const todos = useAnswer(() => has('TODO') && getResult('api/app/approval/commonApi/getToDoMatter'), whileChosen('TODO'))
  const meetings = useAnswer(() => has('MEETING') && findMeetings(), whileChosen('MEETING'))
  const clockIns = useAnswer(
    () => has('CLOCK_IN') && getResult('api/app/work/clockInApi/todayClockInLog'),
    whileChosen('CLOCK_IN')
  )
  return { chosen, todos, meetings, clockIns }
}

export type WorkbenchCardsState = ReturnType<typeof useWorkbenchCards>
