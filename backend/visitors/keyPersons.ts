/*
 * Serves a generated list of sightings of key persons, searchable by name or sex, and the details
 * of a single one. Both requests need the same right and read the same records, which the handlers
 * don't change.
 */
import type { KeyPerson } from '../../src/areas/visitors/keyPersons/api'
import { oneOf } from '../chance.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { addressAt } from '../map/geocoding.ts'
import { places } from '../map/places.ts'
import { hoursAgo, minuteText } from '../moments.ts'
import { photoAt } from '../photos.ts'
import { found, newId, pageOf, records } from '../records.ts'

/**
 * The index makes the details: sightings lie 9 hours apart, the first an hour ago, so the list
 * order is also the order in time. Index 4 was seen 1 + 36 = 37 hours ago, has no sex on record
 * and a card ending in 1200 + 148 = 1348.
 */
const names = ['丁某', '葛某某', '施某', '许某', '严某某', '华某', '金某某', '魏某', '陶某', '姜某某', '戚某', '谢某']
const groups = ['倒票人员', '非法兼职导游', '走失风险', '违规经营']

/** Newest first. */
const seen = records(() =>
  names.map((name, index): KeyPerson => ({
    id: newId(),
    name,
    sex: index % 5 === 4 ? '' : index % 3 ? 'male' : 'female',
    faceGroupName: oneOf(groups, index),
    travelDate: minuteText(hoursAgo(3 + 9 * index)),
    eventDate: minuteText(hoursAgo(1 + 9 * index)),
    address: addressAt(oneOf(Object.values(places), index, 2)),
    card: `3410**********${1200 + 37 * index}`,
    facePicUrl: photoAt(920 + index),
    bkgPicUrl: index % 4 === 3 ? '' : photoAt(940 + index),
    priorityUserImageUrl: photoAt(960 + index)
  }))
)

/**
 * Lets a search for the displayed word match the stored code. An unknown sex has no entry and so
 * matches no search.
 */
const sexes: Record<string, string> = { male: '男', female: '女' }

export const keyPersonOperations = handlers({
  'api/app/base/priorityUser/list'({ data, user }) {
    allow(mayUse(user, 'ZHONGDIANRENYUAN'))
    return pageOf(
      seen.filter(({ name, sex }) => name.includes(data.search) || sexes[sex] === data.search),
      data
    )
  },
  'api/app/base/priorityUser/info'({ data, user }) {
    allow(mayUse(user, 'ZHONGDIANRENYUAN'))
    return found(seen, data.id)
  }
})
