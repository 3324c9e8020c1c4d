import { getDate } from '@/core/dates'
import { stepPeriod } from '@/core/periods'
import { getResult } from '@/core/requests'

const words = ['今天', '明天', '后天']
const nearDays = () => words.map((_, days) => stepPeriod('day', getDate(), days))

/** The meetings to come. Where the back end says 明天, they get the date itself: the word is wrong the next day. */
export async function findMeetings() {
  const reply = await getResult('api/app/meeting/meetingApi/getLatelyMeeting')
  if (!reply?.data) return undefined
  const days = nearDays()
  const children = reply.data.children?.map((meeting) => ({
    ...meeting,
    startDate: days[words.indexOf(meeting.startDate ?? '')] ?? meeting.startDate
  }))
  return { data: { ...reply.data, children } }
}

export const nearDayText = (day = '') => words[nearDays().indexOf(day)] ?? day.replace(/^\d{4}-/, '')
