/*
 * Hands a shift from one person to the next, with a note and pictures. A record begins with an
 * empty toDate and is finished once the successor fills it; the status and the count of waiting
 * ones both derive from that field alone. The save operation does both steps: without an id it
 * hands over and notifies the successor, with one it takes over. Reading is limited to the two
 * people concerned.
 */
import type { Handover } from '../../src/areas/duty/handover/api'
import { arrImage } from '../../src/core/text.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { hoursAgo, minuteText } from '../moments.ts'
import { tell } from '../messages/notices.ts'
import { personNamed, personOf, userRefOf, type Person } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { found, newId, pageOf, records } from '../records.ts'

interface Stored {
  id: string
  fromUserId: string
  toUserId: string
  fromDate: string
  /** Empty until the successor takes over. */
  toDate: string
  content: string
  image: string
}

function handover([from, to]: [from: string, to: string], hours: number, taken: boolean, content: string, image = ''): Stored {
  const [fromUserId, toUserId] = [personNamed(from).id, personNamed(to).id]
  // Taken over 0.2 hours, or 12 minutes, after the handover: 20 hours ago becomes 19.8 hours ago.
  const toDate = taken ? minuteText(hoursAgo(hours - 0.2)) : ''
  return { id: newId(), fromUserId, toUserId, fromDate: minuteText(hoursAgo(hours)), toDate, content, image }
}

/** Newest first. */
const handovers = records(() => [
  handover(['赵建国', '王敏'], 1, false, '对讲机3号没电了，已放去充电。二号岗亭的钥匙在抽屉里。', photosAt(2, 2)),
  handover(['周立', '李清'], 2, false, '晚上有剧组车辆进场，名单在门岗。'),
  handover(['王敏', '陈晓芸'], 20, true, '北门客流正常，失物招领处新收雨伞两把。'),
  handover(['赵建国', '王敏'], 26, true, ''),
  handover(['王敏', '何伟'], 44, false, '西侧停车场道闸要手动抬杆。', photosAt(5, 1)),
  handover(['李清', '周立'], 50, true, '明早8点有消防检查，请提前打开值班室。')
])

/**
 * Turns the stored ids into names and the image text into a list, so stored records themselves
 * never leave with bare ids for people.
 */
function shown({ id, fromUserId, toUserId, fromDate, toDate, content, image }: Stored): Handover {
  const from = personOf(fromUserId)
  return {
    id,
    fromDate,
    toDate,
    content,
    status: toDate ? 'HANDLED' : 'NEW',
    statusComment: toDate ? '已接班' : '待接班',
    fromUser: userRefOf(from),
    fromUserName: from.name,
    fromDay: fromDate.slice(0, 10),
    toUserName: personOf(toUserId).name,
    imageList: arrImage(image)
  }
}

/** How many wait for somebody to take over. */
export const toTakeOver = ({ id }: Person) => handovers.filter(({ toUserId, toDate }) => toUserId === id && !toDate).length

export const handoverOperations = handlers({
  'api/app/handover/handoverApi/save'({ data, user, now }) {
    // The mere presence of the key decides, not its value: any data with an id is a takeover.
    if ('id' in data) {
      const handover = found(handovers, data.id, '交班记录不存在')
      allow(handover.toUserId === user.id, '您不是接班人')
      // A second takeover would overwrite the time of the first.
      if (handover.toDate) throw new Refusal('已经接过班了')
      handover.toDate = minuteText(now)
      return { toDate: handover.toDate }
    }
    if (data.toUserId === user.id) throw new Refusal('不能交班给自己')
    // The data is spread first, so that the id, sender and times set here win over fields of the
    // same name in it.
    handovers.unshift({ ...data, id: newId(), fromUserId: user.id, fromDate: minuteText(now), toDate: '' })
    tell(personOf(data.toUserId), { title: '交班', content: `${user.name}已选择您为接班人`, subType: 'HANDOVER' })
    return { toDate: '' }
  },
  'api/app/handover/handoverApi/list'({ data, user }) {
    // Whatever isn't FROM is read as the handovers received.
    const side = data.type === 'FROM' ? 'fromUserId' : 'toUserId'
    // Filtered before paging, so pages are cut from the user's own records only.
    return pageOf(handovers.filter((handover) => handover[side] === user.id).map(shown), data)
  },
  'api/app/handover/handoverApi/get'({ data, user }) {
    const handover = found(handovers, data.id, '交班记录不存在')
    allow([handover.fromUserId, handover.toUserId].includes(user.id))
    return shown(handover)
  }
})
