/*
 * Keeps the sign-ins that staff make at posts and on errands, and answers the app's requests about
 * them. The list starts with 31 days of samples derived from the shifts and punches of clockIn.ts,
 * and new sign-ins are pushed onto its end. That order is shared state: openArrival searches from
 * the end to tell whether somebody is at a post, which decides if arriving or leaving is accepted.
 * recordOfSignIn turns a stored sign-in into what the lists and details show.
 */
import type { NearbyPost, SignDetails, SignLog, SignRecord } from '../../src/areas/duty/signIn/api'
import { timeText } from '../../src/core/dates.ts'
import { arrImage } from '../../src/core/text.ts'
import { chance, oneOf } from '../chance.ts'
import { handlers, Refusal } from '../handlers.ts'
import { addressAt } from '../map/geocoding.ts'
import { places, toGround, toPosition, type Place, type Position } from '../map/places.ts'
import { dayAt, getNow, inDays } from '../moments.ts'
import { accounts, people, personOf } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { punches, recordOf, schedulings } from './clockIn.ts'
import { byDay, found, newId, pageOf, records } from '../records.ts'

type Post = Omit<NearbyPost, 'actualDistance'>

/** How far away a post may be to be offered, in metres. */
const near = 500

/**
 * The offsets are metres east and north of the place: it is projected to the ground, moved there
 * and turned back into latitude and longitude.
 */
function post(scenicPostName: string, place: Place, east: number, north: number, postUserNum: number): Post {
  const [placeEast, placeNorth] = toGround(place)
  const position = toPosition([placeEast + east, placeNorth + north])
  return { id: newId(), scenicPostName, postUserNum, distance: 60, ...position }
}

/** Where somebody always has to be. */
export const posts = records(() => [
  post('游客中心安检岗', places.visitorCentre, 14, 8, 4),
  post('游客中心巡逻岗', places.visitorCentre, -36, -30, 3),
  post('北门检票岗', places.northGate, 0, -12, 6),
  post('北门安检岗', places.northGate, 18, -6, 4),
  post('北门停车场入口岗', places.northCarPark, -25, 20, 2),
  post('北门停车场出口岗', places.northCarPark, 40, -15, 2),
  post('综合办公楼门岗', places.office, 0, -20, 2),
  post('云湖码头岗', places.pier, 0, 10, 3),
  post('花溪广场岗', places.lakeSquare, 0, 0, 2),
  post('索道下站岗', places.cableStation, 10, 15, 4),
  post('南门检票岗', places.southGate, 0, 10, 5)
])

/**
 * The ids are the positions counted from 1, as text, so the first type is '1' and the last '4'.
 */
export const signTypes = ['外出办事', '外出培训', '外出巡查', '其他'].map((name, index) => ({ id: `${index + 1}`, name }))

type SignIn = SignLog & { id: string; userId: string }

function signInAt(userId: string, days: number, time: string, place: Position, details: SignDetails) {
  const { latitude, longitude } = place
  return { ...details, userId, day: inDays(days), time, latitude, longitude, address: addressAt(place) }
}

/**
 * Runs from -30 to 0, so the oldest day comes first and today last.
 */
const lastDays = Array.from({ length: 31 }, (_, index) => index - 30)
const guards = people.filter(({ postName }) => postName === '安保员')
/**
 * The type is an index into signTypes, not an id: 2 picks the third entry, whose id is '3'.
 */
const errands: [place: Place, type: number, description: string, photos: number][] = [
  [places.southCarPark, 2, '检查停车场护栏，东侧有两处松动', 3],
  [places.depot, 0, '领取对讲机电池', 1],
  [places.forestStation, 2, '', 2]
]

/** On most days at work a post, and again after the break; on some an errand between the two. */
function usualSignIns(userId: string, days: number) {
  // Without a shift that day, or without a punch for it, the person wasn't at work and gets no
  // sign-ins.
  const shift = schedulings.find((scheduling) => scheduling.userId === userId && scheduling.day === inDays(days))
  if (!shift || !punches.some(({ schedulingId }) => schedulingId === shift.id)) return []
  // The salt keeps the draws for one person and day apart. A new draw needs a number of its own,
  // or it will go along with an existing one.
  const luck = (salt: number) => chance(Number(userId), days, salt)
  const start = dayAt(days, shift.shift.start).getTime()
  /** So long after the shift began, and up to half an hour more */
  const time = (hours: number) => timeText(new Date(start + (hours + luck(10 + hours) / 2) * 3_600_000))
  // Drawn once for the whole day, so that arrivals and departures name the same post. A draw of
  // 0.5 gives index 3; the later posts in the list aren't used here.
  const place = posts[Math.floor(luck(0) * 6)]!
  const at = (signType: 'ARRIVEPOST' | 'LEAVEPOST', hours: number) =>
    signInAt(userId, days, time(hours), place, { signType, scenicPostId: place.id, image: '' })
  const [target, type, description, photos] = oneOf(errands, Number(userId), days, 1)
  const image = photosAt(Math.floor(luck(2) * 500), photos)
  const errand: SignDetails = { signType: 'GOOUT', signTypeId: signTypes[type]!.id, description, image }
  // A draw of 0.2 or less leaves out both stays at the post, though an errand may remain.
  const isAtPost = luck(3) > 0.2
  // The entries have to be in order of time, because openArrival relies on it. As time adds at
  // most half an hour, the first departure falls 3 to 3.5 hours after the start, the errand 3.5 to
  // 4 and the second arrival 4.5 to 5.
  return [
    ...(isAtPost ? [at('ARRIVEPOST', 0.5), at('LEAVEPOST', 3)] : []),
    ...(luck(4) > 0.6 ? [signInAt(userId, days, time(3.5), target, errand)] : []),
    ...(isAtPost ? [at('ARRIVEPOST', 4.5), at('LEAVEPOST', 6.5)] : [])
  ]
}

/** Everybody's sign-ins, oldest first. Whoever tries the app out begins the day without any. */
export const signIns = records(() => {
  const [today, now] = [inDays(0), timeText(getNow())]
  // These people keep their earlier days; just today's samples are dropped for them, so that they
  // can arrive at a post themselves.
  const begins = Object.values(accounts).map(({ id }) => id)
  // Goes day by day and, within a day, person by person. One person's sign-ins are therefore in
  // order, while those of different people on the same day aren't sorted by time among each other.
  return lastDays
    .flatMap((days) => [...guards, accounts.manager].flatMap(({ id }) => usualSignIns(id, days)))
    .filter(({ userId, day, time }) => day < today || (time < now && !begins.includes(userId)))
    .map((signIn, index): SignIn => ({ ...signIn, id: `sign${index + 1}` }))
})

const postOf = ({ scenicPostId }: { scenicPostId: string }) => posts.find(({ id }) => id === scenicPostId)

/**
 * Errands carry a description, sign-ins at a post the name of that post. The signType decides
 * which of the two shapes results.
 */
export function recordOfSignIn(signIn: SignIn): SignRecord {
  const { id, time, address, image } = signIn
  const record = { id, time, address, imageList: arrImage(image) }
  if (signIn.signType === 'GOOUT') {
    const type = signTypes.find(({ id }) => id === signIn.signTypeId)
    // The general text stands in when the stored type id matches none of signTypes.
    return { ...record, clockInTypeStr: type?.name ?? '外出签到', description: signIn.description }
  }
  const clockInTypeStr = signIn.signType === 'ARRIVEPOST' ? '到岗' : '离岗'
  return { ...record, clockInTypeStr, scenicPostName: postOf(signIn)?.scenicPostName }
}

/** The arrival that the user hasn't followed by leaving. */
function openArrival(userId: string) {
  // Errands are skipped, so going out after an arrival leaves it open. The day isn't looked at
  // either: an arrival that was never followed by leaving still counts on the next day.
  const last = signIns.findLast((signIn) => signIn.userId === userId && signIn.signType !== 'GOOUT')
  return last?.signType === 'ARRIVEPOST' ? last : undefined
}

export const signIn = handlers({
  'api/app/work/signLogApi/getLastSignLog'({ user }) {
    const arrival = openArrival(user.id)
    if (!arrival) return null
    const { scenicPostId, day, time } = arrival
    return { scenicPostId, scenicPostName: found(posts, scenicPostId).scenicPostName, day, time }
  },
  'api/app/work/signLogApi/scenicPostList'({ data }) {
    const [east, north] = toGround({ latitude: Number(data.latitude), longitude: Number(data.longitude) })
    // Straight-line distance in whole metres: a post 300 m east and 400 m north is 500 m away and
    // just still offered. Rounding comes before the comparison with near, so 500.4 m passes as
    // well.
    const metresTo = (post: Post) => {
      const [postEast, postNorth] = toGround(post)
      return Math.round(Math.hypot(postEast - east, postNorth - north))
    }
    // The distance goes onto copies, as it depends on who asks, and the stored posts stay as they
    // are. The nearest comes first.
    return posts
      .map((post) => ({ ...post, actualDistance: metresTo(post) }))
      .filter(({ actualDistance }) => actualDistance <= near)
      .sort((one, other) => one.actualDistance - other.actualDistance)
  },
  'api/app/work/signLogApi/allSignType': () => signTypes,
  'api/app/work/signLogApi/savePostSignLog'({ data, user }) {
    const arrival = openArrival(user.id)
    // Arrivals and departures must alternate for each person. Errands pass both checks and are
    // possible at any time.
    if (data.signType === 'ARRIVEPOST' && arrival) throw new Refusal('您已到岗，请先离岗签到')
    if (data.signType === 'LEAVEPOST' && !arrival) throw new Refusal('您还没有到岗签到')
    // The id and the user come after the spread, so values sent under those names can't replace
    // them. Adding at the end is what lets openArrival find the latest sign-in.
    signIns.push({ ...data, id: newId(), userId: user.id })
    return null
  },
  'api/app/work/signLogApi/signLogList'({ data, user }) {
    // OTHER asks for the errands; with another type the sign-ins at posts are returned.
    const own = signIns.filter(
      ({ userId, signType }) => userId === user.id && (signType === 'GOOUT') === (data.type === 'OTHER')
    )
    // Paging happens after byDay, so a page is cut from its result and not from the single
    // sign-ins.
    return pageOf(byDay(own, recordOfSignIn), data).content
  },
  'api/app/work/signLogApi/getSignLog'({ data }) {
    const signIn = found(signIns, data.id)
    const { latitude, longitude } = signIn
    return { ...recordOfSignIn(signIn), latitude, longitude }
  },
  'api/app/statistics/statisticsCommonApi/getClockInSign'({ data }) {
    const isPunch = data.clickType === 'CLOCKINLOG'
    // Punches and sign-ins are separate lists, so the kind must be known before the id is looked
    // up.
    const record = found<(typeof signIns)[number] | (typeof punches)[number]>(isPunch ? punches : signIns, data.id)
    const { name: userName, deptName } = personOf(record.userId)
    const { latitude, longitude, time, address } = record
    const place = { latitude, longitude, time, address, userName, deptName }
    // A punch is recognised by its clockInType, which also narrows the type for recordOf. It is
    // shown without a picture.
    if ('clockInType' in record) return { ...place, showName: `${recordOf(record).clockInTypeStr}打卡`, image: '' }
    return { ...place, showName: recordOfSignIn(record).clockInTypeStr, image: record.image }
  }
})
