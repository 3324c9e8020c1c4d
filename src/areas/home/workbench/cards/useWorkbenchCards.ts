import { createAnswer } from '@/core/answer'
import { getResult } from '@/core/requests'

/** Which cards the workbench shows, and what is on them. */
export function useWorkbenchCards() {
  const cardShow = createAnswer(() => getResult('api/app/user/WorkbenchCardApi/getWorkbenchCard'))
  const todos = createAnswer(() => getResult('api/app/approval/commonApi/getToDoMatter'))
  const meetings = createAnswer(() => getResult('api/app/meeting/meetingApi/getLatelyMeeting'))
  const clockIns = createAnswer(() => getResult('api/app/work/clockInApi/todayClockInLog'))

  async function load() {
    await cardShow.load()
    if (cardShow.answer?.TODO) void todos.load()
    if (cardShow.answer?.MEETING) void meetings.load()
    if (cardShow.answer?.CLOCK_IN) void clockIns.load()
  }

  return { cardShow, todos, meetings, clockIns, load }
}

export type WorkbenchCardsState = ReturnType<typeof useWorkbenchCards>
