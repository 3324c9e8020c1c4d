/*
 * Shows where the staff are today, as a map of people and posts and as details of one post, one
 * person or one trail. Everything about a person rests on wayOf: it prefers the points the phone
 * reported, otherwise makes up a round for whoever has clocked in, and is empty for the rest.
 * positionOf takes the end of that way, and steps and mileage are measured along it, so the
 * figures fit the line drawn. Punches tell who is on duty, and sign-ins tell who is at a post.
 */
import { dayText } from '../../src/core/dates.ts'
import { getLength, pointsOf, type MapPoint } from '../../src/core/points.ts'
import { chance, oneOf } from '../chance.ts'
import { spotOf } from '../figures/posts.ts'
import { workDayOf } from '../figures/workDays.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { addressAt } from '../map/geocoding.ts'
import { gather, groupIcon } from '../map/groups.ts'
import { places, roads, toGround, toPosition } from '../map/places.ts'
import { along } from '../map/ways.ts'
import { getNow, minuteText } from '../moments.ts'
import { people, personOf, type Person } from './people.ts'
import { photoAt } from '../photos.ts'
import { recordOf, workTimeOf } from '../duty/clockIn.ts'
import { metresPerStep, trailOf, workStepsOf } from '../duty/trail.ts'
import { found } from '../records.ts'
import { posts, recordOfSignIn, signIns } from '../duty/signIn.ts'

const ways = [roads.main, roads.westLoop, roads.lakeLoop, roads.south]

/** How far somebody has come on a usual day, as a share of their way. */
const reached = ({ id }: Person) => 0.2 + 0.6 * chance(Number(id), 7)

/** Today's way: what the phone has reported, or for those without one a usual round, which begins where they stand. */
function wayOf(person: Person): MapPoint[] {
  const reported = pointsOf(trailOf(person.id))
  if (reported.length) return reported
  // Without a punch today there is no way at all, which sends positionOf on to its other sources.
  if (!punchesOf(person).length) return []
  // The id picks the road, so a person keeps the same one: 8 leaves remainder 0 and takes
  // roads.main, 9 takes roads.westLoop. The remainder is always a valid index, hence the
  // exclamation mark.
  return along(ways[Number(person.id) % ways.length]!, [0.1, reached(person)], 25, 4)
}

const punchesOf = (person: Person) => workDayOf(person, dayText(getNow())).punches
/**
 * The last punch decides, so the punches must be in order of time; with none, nobody counts as on
 * duty.
 */
const isOnDuty = (person: Person) => punchesOf(person).at(-1)?.clockInType === 'IN'

/** What the phone has counted at work today, or as many as the way takes. */
const stepsOf = (person: Person) =>
  trailOf(person.id).length ? workStepsOf(person.id) : Math.round(getLength(wayOf(person)) / metresPerStep)

const postOf = ({ id }: Person) => {
  // GOOUT entries are passed over, so somebody who went out after arriving still belongs to the
  // post. Any other last entry than ARRIVEPOST means no post.
  const last = signIns.findLast(
    ({ userId, day, signType }) => userId === id && day === dayText(getNow()) && signType !== 'GOOUT'
  )
  return last?.signType === 'ARRIVEPOST' ? posts.find((post) => post.id === last.scenicPostId) : undefined
}

/** Where somebody was last. */
function positionOf(person: Person): MapPoint {
  // The end of the way comes first, then the post signed in at; a made-up place is the last
  // resort.
  const last = wayOf(person).at(-1) ?? postOf(person)
  if (last) return last
  const [east, north] = toGround(oneOf(Object.values(places), Number(person.id), 3))
  // The shift is added in ground coordinates and then turned back into a position. A chance of
  // 0.25 moves the point by -40, and separate chances for east and north keep people from lining
  // up on a diagonal.
  return toPosition([east + 160 * (chance(Number(person.id), 4) - 0.5), north + 160 * (chance(Number(person.id), 5) - 0.5)])
}

/**
 * Called first in each operation below that shows people or posts, before anything is looked up.
 */
const allowMap = (user: Person) => allow(mayUse(user, 'XIANCHANGRENYUAN'))

export const staffMapOperations = handlers({
  'api/app/base/mapApi/mapLocation'() {
    const { latitude, longitude } = places.visitorCentre
    return { latitude, longitude }
  },
  'api/app/work/userPositionApi/getMapData'({ data, user }) {
    allowMap(user)
    const { search = '', deptId = '', scenicSpotId = '' } = data
    // Shared by people and posts, so both follow the same search; without a scenicSpotId the place
    // does not matter.
    const isMeant = (name: string, position: MapPoint) =>
      name.includes(search) && (!scenicSpotId || spotOf(position) === scenicSpotId)
    // Positions are worked out once and spread next to the person, so that gather and isMeant can
    // read the coordinates directly. The counts below use this filtered list too, and so change
    // with the search.
    const staff = people
      .filter((person) => person.unitId === user.unitId && (!deptId || person.deptId === deptId))
      .map((person) => ({ ...positionOf(person), person }))
      .filter((shown) => isMeant(shown.person.name, shown))
    return {
      posts: posts
        .filter((post) => isMeant(post.scenicPostName, post))
        .map(({ id, latitude, longitude }) => ({ id, latitude, longitude })),
      users: gather(staff, 90).map((cluster) => {
        // A cluster is drawn where its first member stands, not at its middle.
        const { latitude, longitude } = cluster[0]!
        const data = cluster.map(({ person }) => ({
          userId: person.id,
          userName: person.name,
          status: isOnDuty(person) ? ('ONLINE' as const) : ('OFFLINE' as const)
        }))
        return { latitude, longitude, count: data.length, icon: groupIcon(data.length, '#3370ff'), data }
      }),
      clockInCount: staff.filter(({ person }) => isOnDuty(person)).length,
      signCount: staff.filter(({ person }) => postOf(person)).length
    }
  },
  'api/app/work/userPositionApi/getPostById'({ data, user }) {
    allowMap(user)
    const post = found(posts, data.id)
    const arrivals = signIns.filter(
      (signIn) => signIn.day === dayText(getNow()) && signIn.signType === 'ARRIVEPOST' && signIn.scenicPostId === post.id
    )
    // Each arrival adds a time, but a name appears once: somebody who arrived twice gives two
    // times and one name. The photo depends on the post's index, so reordering posts changes the
    // pictures.
    return {
      name: post.scenicPostName,
      image: photoAt(901 + posts.indexOf(post)),
      postUserNum: post.postUserNum,
      signTimes: arrivals.map(({ time }) => time.slice(0, 5)).join('、'),
      dutyTime: '08:00-18:00',
      signUserNames: [...new Set(arrivals.map(({ userId }) => personOf(userId).name))].join('、')
    }
  },
  'api/app/work/userPositionApi/getUserById'({ data, user, now }) {
    allowMap(user)
    const person = personOf(data.id)
    const { punches, shifts } = workDayOf(person, dayText(now))
    // The first IN of the day gives the start of work; later ones after a break do not move it.
    const start = punches.find(({ clockInType }) => clockInType === 'IN')
    // Joining no shifts gives an empty text rather than undefined, so 休息 needs || where the fields
    // around it use ??.
    return {
      id: person.id,
      name: person.name,
      avatarUrl: person.avatar,
      mainPostName: person.postName,
      phoneNumber: person.phoneNumber,
      todayWorkTime: start?.time.slice(0, 5) ?? '',
      userWorkStatusComment: start ? recordOf(start).statusComment : '未打卡',
      todayWorkDuration: workTimeOf(punches, now),
      todaySteps: stepsOf(person),
      schedulingClass: shifts.map(({ shift }) => `${shift.name}${shift.start}-${shift.end}`).join('、') || '休息',
      signPostName: postOf(person)?.scenicPostName ?? '',
      lastLocationTime: start ? minuteText(now) : '',
      lastLocationComment: addressAt(positionOf(person)),
      ...(person === user && { myself: true })
    }
  },
  'api/app/work/userPositionApi/getUserTrail'({ data, user }) {
    allowMap(user)
    const person = personOf(data.id)
    const trails = wayOf(person)
    const today = signIns.filter(({ userId, day }) => userId === person.id && day === dayText(getNow()))
    // Metres become kilometres with two decimals: 1234 gives 123.4, rounded to 123, then 1.23. An
    // empty way leaves out the points key, while trails is still sent as an empty list.
    return {
      todayMileage: Math.round(getLength(trails) / 10) / 100,
      todaySteps: stepsOf(person),
      offLineDuration: `${Math.floor(chance(Number(person.id)) * 12)}分钟`,
      dataList: today.map((signIn) => {
        const { latitude, longitude, time, userId } = signIn
        return {
          latitude,
          longitude,
          userId,
          time: time.slice(0, 5),
          name: recordOfSignIn(signIn).clockInTypeStr,
          firstImage: ''
        }
      }),
      ...(trails.length && { points: String(trails.length) }),
      trails
    }
  }
})
