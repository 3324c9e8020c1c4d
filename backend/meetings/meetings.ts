/*
 * Keeps a short list of meetings and answers with those yet to begin, their dates and times put
 * into short texts.
 */
import { dayText, timeText } from '../../src/core/dates.ts'
import { handlers } from '../handlers.ts'
import { places } from '../map/places.ts'
import { dayAt, inDays } from '../moments.ts'
import { newId, records } from '../records.ts'

const meetings = records(() => [
  { id: newId(), title: '元宵灯会安保协调会', start: dayAt(1, '09:30'), minutes: 60, address: `${places.office.name}三楼会议室` },
  { id: newId(), title: '索道年检准备会', start: dayAt(3, '14:00'), minutes: 90, address: places.cableStation.name }
])

const nearDays = ['今天', '明天', '后天']

export const meeting = handlers({
  'api/app/meeting/meetingApi/getLatelyMeeting'({ now }) {
    // Only the start counts, so a meeting already under way drops out.
    const coming = meetings.filter(({ start }) => start > now)
    return {
      children: coming.map(({ id, title, start, minutes, address }) => {
        // Compares calendar days: a meeting tomorrow gives 1 and thus 明天. Later than the day after
        // tomorrow the result is -1, nearDays has nothing there, and the shortened date is used.
        const days = nearDays.findIndex((_, offset) => inDays(offset) === dayText(start))
        return {
          id,
          title,
          startDate: nearDays[days] ?? dayText(start).slice(5),
          startTime: timeText(start).slice(0, 5),
          address,
          useTime: `预计${minutes}分钟`
        }
      }),
      total: coming.length
    }
  }
})
