/*
 * Answers the statistics requests about how posts are staffed, both for a scenic spot and for all
 * posts. The sign-ins of a day are first reduced to one for each person, and those are then
 * matched with posts and compared with the number of people needed. A post has its spot worked out
 * from the nearest facility. Two groups of requests ask for different rights but count from the
 * same sign-ins.
 */
import { facilities, spotName } from '../facilities/facilities.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { toGround, type Position } from '../map/places.ts'
import { personOf } from '../people/people.ts'
import { photoAt } from '../photos.ts'
import { found, pageOf } from '../records.ts'
import { posts, signIns } from '../duty/signIn.ts'
import { allowAttendance } from './workDays.ts'

type SignType = 'ARRIVEPOST' | 'LEAVEPOST'

/** The first sign-in of everybody at their posts that day. */
function signInsAt(day: string, signType: SignType = 'ARRIVEPOST', deptId?: string) {
  // Day and kind are filtered before the search for each person's first sign-in. Otherwise an
  // entry of another day or kind could be taken as the first and hide the right one.
  const ofDay = signIns.filter((signIn) => signIn.day === day && signIn.signType === signType)
  // The first in the list wins, so somebody who signs in at two posts on a day counts at the
  // earlier entry's post alone. Without a department everybody counts.
  return ofDay.filter(
    (signIn, index) =>
      ofDay.findIndex(({ userId }) => userId === signIn.userId) === index &&
      (!deptId || personOf(signIn.userId).deptId === deptId)
  )
}

/**
 * The kind is tested first because a GOOUT entry is not a sign-in at a post.
 */
const isAt = (postId: string) => (signIn: (typeof signIns)[number]) =>
  signIn.signType !== 'GOOUT' && signIn.scenicPostId === postId

const neededAt = (some: typeof posts) => some.reduce((sum, { postUserNum }) => sum + postUserNum, 0)

/**
 * Takes all posts unless some are given. arrivedPostNum counts people, not posts: two arrivals at
 * one post add 2.
 */
export const staffing = (day: string, some = posts) => ({
  scenicPostNum: some.length,
  postUserNum: neededAt(some),
  arrivedPostNum: signInsAt(day).filter((signIn) => some.some(({ id }) => isAt(id)(signIn))).length
})

/** The spot of whatever stands nearest. */
export function spotOf(position: Position): string {
  // Positions are turned into ground coordinates first, so that hypot measures a distance in the
  // plane.
  const [east, north] = toGround(position)
  const distanceTo = (place: Position) => Math.hypot(toGround(place)[0] - east, toGround(place)[1] - north)
  // Of two facilities equally near, the earlier in the list wins. The list must not be empty,
  // since reduce has no starting value and would throw.
  return facilities.reduce((one, other) => (distanceTo(other) < distanceTo(one) ? other : one)).scenicSpotId
}

const postsIn = (scenicSpotId: string) => posts.filter((post) => spotOf(post) === scenicSpotId)

const [startTime, endTime] = ['08:00', '18:00']

export const postFigures = handlers({
  'api/app/statistics/workStatisticsApi/scenicPostData'({ data, user }) {
    allowAttendance(user)
    return staffing(data.day, postsIn(data.scenicSpotId))
  },
  'api/app/statistics/workStatisticsApi/scenicPostList'({ data, user }) {
    allowAttendance(user)
    // The photo follows the post's place among all posts, not among those of the spot, so a post
    // keeps its picture whichever list it appears in.
    const rows = postsIn(data.scenicSpotId).map(({ id, scenicPostName, postUserNum }) => ({
      id,
      scenicPostName,
      postUserNum,
      startTime,
      endTime,
      image: photoAt(601 + posts.findIndex((post) => post.id === id)),
      arrivedNum: signInsAt(data.day).filter(isAt(id)).length,
      scenicSpotName: spotName(data.scenicSpotId)
    }))
    return pageOf(rows, data)
  },
  'api/app/statistics/workStatisticsApi/scenicPostDetail'({ data, user }) {
    allowAttendance(user)
    const { latitude, longitude, postUserNum } = found(posts, data.id)
    // Uses the same selection as the list, so the number of arrivals agrees with it for the same
    // day.
    const arrivals = signInsAt(data.day).filter(isAt(data.id))
    return {
      latitude,
      longitude,
      postUserNum,
      startTime,
      arrivedNum: arrivals.length,
      signLogList: arrivals.map(({ id, userId, latitude, longitude, time }) => {
        const { name, avatar } = personOf(userId)
        return { id, userId, latitude, longitude, userName: name, avatar, signTime: time, signTypeCommon: '到岗' }
      })
    }
  },
  'api/app/statistics/signLogPostApi/signLogPostHomePage'({ data: { day, deptId }, user }) {
    // The posts and the people needed are always those of the whole area. The department narrows
    // just the arrivals and departures.
    allow(mayUse(user, 'DAOLIGANGTONGJI'))
    return {
      scenicPostNum: posts.length,
      peopleNum: neededAt(posts),
      arrivedNum: signInsAt(day, 'ARRIVEPOST', deptId).length,
      leaveNum: signInsAt(day, 'LEAVEPOST', deptId).length
    }
  },
  'api/app/statistics/signLogPostApi/scenicPostList'({ data, user }) {
    allow(mayUse(user, 'DAOLIGANGTONGJI'))
    // differenceNum is negative where people are lacking: 2 signed in with 3 needed gives -1.
    // Without a type arrivals are counted.
    const rows = posts.map(({ id, scenicPostName, postUserNum }) => {
      const signInNum = signInsAt(data.day, data.type, data.deptId).filter(isAt(id)).length
      return { id, scenicPostName, postUserNum, signInNum, differenceNum: signInNum - postUserNum }
    })
    return pageOf(rows, data)
  },
  'api/app/statistics/signLogPostApi/signInPostUsers'({ data, user }) {
    allow(mayUse(user, 'DAOLIGANGTONGJI'))
    return signInsAt(data.day, data.type, data.deptId)
      .filter(isAt(data.id))
      .map(({ userId, day, time }) => {
        const { name, avatar, postName } = personOf(userId)
        return { userId, userName: name, avatar, postName, signInDate: `${day} ${time}` }
      })
  }
})
