import { getDate } from '@/core/dates'
import { stepPeriod } from '@/core/periods'
import { getReply } from '@/core/requests'

const words = ['今天', '明天', '后天']
const nearDays = () => words.map((_, days) => stepPeriod('day', getDate(), days))

/** The meetings to come. Where the back end says 明天, they get the date itself: the word is wrong the next day. */
export async function findMeetings() {
  const reply = await getReply('api/app/meeting/meetingApi/getLatelyMeeting')
  if (reply.error || !reply.data) return reply
  const days = nearDays()
  const children = reply.data.children?.map((meeting) => ({
    ...meeting,
    startDate: days[words.indexOf(meeting.startDate ?? '')] ?? meeting.startDate
  }))
  return { data: { ...reply.data, children } }
}

export const nearDayText = (day = '') => words[nearDays().indexOf(day)] ?? day.replace(/^\d{4}-/, '')
