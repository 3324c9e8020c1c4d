/*
 * Lets a user search for a person by a face photo and see which cameras have sighted them. Only
 * the search is stored; the sightings are worked out from its age whenever somebody asks, so the
 * results grow with time without anything being written. The record list and the result list use
 * the same function and the same now, which keeps count and content in step. Users see just their
 * own searches.
 */
import type { FaceSighting } from '../../src/areas/visitors/lookedFor/api'
import { mayUse } from '../home/functions.ts'
import { allow, Envelope, handlers, Refusal } from '../handlers.ts'
import { addressAt } from '../map/geocoding.ts'
import { roads } from '../map/places.ts'
import { along } from '../map/ways.ts'
import { hoursAgo, momentText } from '../moments.ts'
import { personNamed, personOf } from '../people/people.ts'
import { photoAt } from '../photos.ts'
import { found, newId, pageOf, records } from '../records.ts'

interface Search {
  id: string
  userId: string
  facePicUrl: string
  createTime: Date
  /** Nobody has seen them. */
  vain?: boolean
}

/**
 * Each gets searches from 2, 30 and 75 hours ago, the last one in vain. They are newest first per
 * person, which is enough because the records are filtered by user before they are listed.
 */
const searchers = ['李清', '顾晓燕']

/** Newest first. */
const searches = records(() =>
  searchers.flatMap((name) =>
    [2, 30, 75].map((hours, index): Search => ({
      id: newId(),
      userId: personNamed(name).id,
      facePicUrl: photoAt(980 + index),
      createTime: hoursAgo(hours),
      vain: index === 2
    }))
  )
)

const minute = 60_000
const cameras = along(roads.lakeLoop, [0.02, 0.7], 260)

/** From an hour before the search on, another camera sees them every quarter of an hour. */
function sightingsOf({ id, createTime, facePicUrl, vain }: Search, now: Date): FaceSighting[] {
  if (vain) return []
  // Camera 0 comes at -60 minutes and camera 4 at 0, so a new search can show up to five sightings
  // at once. After two hours it is up to 13, as 15 * 12 - 60 = 120; the number of cameras is the
  // limit. The filter only drops later cameras, so ids stay the same between calls.
  return cameras
    .map((camera, index) => ({ camera, index, time: new Date(createTime.getTime() + (15 * index - 60) * minute) }))
    .filter(({ time }) => time <= now)
    .map(({ camera, index, time }) => ({
      id: `${id}-${index + 1}`,
      // One camera isn't on the map yet.
      ...(index !== 2 && camera),
      captureTime: momentText(time),
      facePicUrl,
      cameraName: `${addressAt(camera).replace('云岭风景区', '')}${index + 1}号摄像机`
    }))
}

export const visitorSearchOperations = handlers({
  'api/app/tourist/searchPerson/save'({ data, user, now }) {
    allow(mayUse(user, 'RENLIANXUNREN'))
    if (!data.facePicUrl) throw new Refusal('请上传一张人脸照片')
    const search = { id: newId(), userId: user.id, facePicUrl: data.facePicUrl, createTime: now }
    searches.unshift(search)
    return { id: search.id }
  },
  'api/app/tourist/searchPerson/getUserRecordList'({ data, user, now }) {
    // Needs no right beyond being the owner.
    const own = searches.filter(({ userId }) => userId === user.id)
    const rows = own.map((search) => ({
      id: search.id,
      facePicUrl: search.facePicUrl,
      createTime: momentText(search.createTime),
      resultNumber: sightingsOf(search, now).length,
      userName: personOf(search.userId).name
    }))
    return new Envelope({ data: null, ...pageOf(rows, data) })
  },
  'api/app/tourist/searchPerson/getResultList'({ data, user, now }) {
    const search = found(searches, data.id)
    allow(search.userId === user.id)
    return sightingsOf(search, now)
  }
})
