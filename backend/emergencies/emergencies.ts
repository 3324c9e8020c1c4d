/*
 * Holds the reported emergencies and what people did about them, both newest first, for the events
 * and tasks built on them. The samples are made in two steps: earlier builds emergencies of a
 * given age, then answers are derived from that list. reportOf gives the part of an emergency that
 * events and tasks have in common.
 */
import type { ResponseType } from '../../src/areas/emergencies/api'
import type { EventReport, SecurityEventType } from '../../src/shared/emergencies/events'
import { chance, oneOf } from '../chance.ts'
import { secondsOf, soundAt, videoAt } from '../files.ts'
import { addressAt } from '../map/geocoding.ts'
import { places, type Position } from '../map/places.ts'
import { getNow, minutesAgo } from '../moments.ts'
import { people, personNamed } from '../people/people.ts'
import { found, newId, records } from '../records.ts'

/** An emergency that somebody has reported. */
export interface Emergency {
  id: string
  userId: string
  typeId: string
  eventType: SecurityEventType
  title: string
  date: Date
  url?: string
  position?: Position
}

/** What somebody did about an emergency. */
interface Answer {
  eventId: string
  userId: string
  type: ResponseType
  date: Date
}

const minute = 60_000
/**
 * Counted in minutes, as earlier expects its ages, whereas minute above is in milliseconds.
 */
const day = 24 * 60

/**
 * Keyed by the id of the emergency type. A type id handed to earlier must have an entry here.
 */
const happenings: Record<string, [title: string, place: Position][]> = {
  1: [
    ['观景台护栏旁有游客翻越', places.summit],
    ['老人在步道上扭伤脚踝', places.cableStation],
    ['六岁男孩与家人走失', places.lakeSquare],
    ['游客在检票口晕倒', places.northGate]
  ],
  2: [
    ['停车场一辆车冒烟', places.southCarPark],
    ['林边有人烧烤', places.forestStation]
  ],
  3: [
    ['广场长椅下有无人认领的背包', places.lakeSquare],
    ['排队时有人持械争执', places.southGate]
  ],
  4: [['步道落石，护栏被砸断', places.upperStation]]
}

const recordingOf: Record<SecurityEventType, (number: number) => string | undefined> = {
  VIDEO: videoAt,
  // The argument stays between 8 and 77: number 1 gives 9, number 75 gives 13.
  VOICE: (number) => soundAt(8 + (number % 70)),
  SOS: () => undefined
}

/**
 * The number picks the title together with its place, so the two fit each other, and also the
 * recording.
 */
function earlier(minutes: number, eventType: SecurityEventType, typeId: string, reporter: string, number: number): Emergency {
  const [title, position] = oneOf(happenings[typeId]!, number)
  const url = recordingOf[eventType](number)
  return { id: newId(), userId: personNamed(reporter).id, typeId, eventType, title, date: minutesAgo(minutes), url, position }
}

const reporters = ['王敏', '赵建国', '陈晓芸', '侯佳', '毛军', '戴鹏', '田桂芳', '贺春花']

/** Newest first. */
export const emergencies = records(() => [
  earlier(12, 'VIDEO', '1', '赵建国', 0),
  earlier(95, 'VOICE', '2', '毛军', 1),
  earlier(200, 'SOS', '1', '侯佳', 2),
  ...Array.from({ length: 60 }, (_, index) => {
    const eventType = oneOf(['VIDEO', 'VOICE', 'SOS'] as const, index, 1)
    // The ages start at 3 days for index 0 and 6 days for index 1, plus up to one day. Neighbours
    // thus stay at least two days apart, which keeps the list newest first without sorting.
    const minutes = (index + 1) * 3 * day + Math.round(chance(index, 2) * day)
    // Type '1' stands in the choice three times out of six to make it more frequent than the
    // others.
    return earlier(minutes, eventType, oneOf(['1', '1', '1', '2', '3', '4'], index, 3), oneOf(reporters, index, 4), index)
  })
])

/** Newest first. */
export const answers = records(() =>
  emergencies.flatMap(({ id: eventId, userId, date }, index) => {
    const others = people.filter((person) => person.id !== userId && chance(Number(person.id), index) < 0.15)
    // Never later than now: for an emergency 12 minutes old, an answer due after 13 minutes gets
    // the present time.
    const at = (minutes: number) => new Date(Math.min(date.getTime() + minutes * minute, getNow().getTime()))
    // The first of the others and then each third one responds, a minute after viewing.
    return others
      .flatMap((person, place): Answer[] => [
        { eventId, userId: person.id, type: 'VIEW', date: at(place + 1) },
        ...(place % 3 === 0 ? [{ eventId, userId: person.id, type: 'RESPONSE' as const, date: at(place + 2) }] : [])
      ])
      .sort((one, other) => other.date.getTime() - one.date.getTime())
  })
)

export const emergencyOf = (id: string) => found(emergencies, id, '事件不存在')

export const answersTo = ({ id }: Emergency, type: ResponseType) =>
  answers.filter((answer) => answer.eventId === id && answer.type === type)

/** The place on a small map, or the video's first picture. */
function pictureOf({ eventType, url = '', position }: Emergency): string {
  if (eventType === 'SOS' && position) return `/places/${position.latitude},${position.longitude}.svg`
  // A video has its picture under the same name, so /videos/7.mp4 gives /videos/7.jpg. Sounds and
  // calls without a place have none.
  return url.startsWith('/videos/') ? url.replace('.mp4', '.jpg') : ''
}

/** What was reported, as the event and its tasks tell it. */
export function reportOf(emergency: Emergency): EventReport {
  const { eventType, url = '', position } = emergency
  // Without a position both coordinates are 0 and the address is empty.
  return {
    eventType,
    url,
    image: pictureOf(emergency),
    duration: eventType === 'VOICE' ? secondsOf(url) : 0,
    address: position ? addressAt(position) : '',
    latitude: position?.latitude ?? 0,
    longitude: position?.longitude ?? 0
  }
}
