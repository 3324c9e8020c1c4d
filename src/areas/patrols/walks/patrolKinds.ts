import { computed } from 'vue'
import { geocode } from '@/core/geocode'
import { dropFile, sentAddress } from '@/core/keptFiles'
import { leavesByItself } from '@/core/onTheWay'
import type { MapPoint, Place } from '@/core/points'
import { sendWhile } from '@/core/polling'
import { saysNothingElse } from '@/core/records'
import { exchange, getReply, type RequestOptions } from '@/core/requests'
import { createSending, done, nobody, shownBy, type Doubt } from '@/core/sending'
import { useSingleRun } from '@/core/singleRun'
import { inOneWindow } from '@/platform/storage'
import { createWalk } from '@/shared/walks/walk'
import type { FoundPoint, PatrolType } from './api'

interface PointDoubt extends Doubt {
  /** How many like it the log held before */
  before: number
}

/** Something found that the back end doesn't have yet. Nor may it have its photos and videos. */
export interface UnsentPoint extends Omit<FoundPoint, 'inspectionLogId' | 'image' | 'address'> {
  key: string
  /** What was found, in words */
  name: string
  files: readonly string[]
  /** It was sent, and nobody knows whether it has arrived. */
  doubt?: PointDoubt
  /** Why the back end didn't take it in the last round */
  refusal?: string
}

/** What a guard is about to note. A photo or video has been taken already, at a place of its own. */
export interface Noting {
  image?: string
  video?: string
  place?: MapPoint
}

/** What a guard has begun to fill in and left for later, and where that was. */
interface Begun {
  chosen: string[]
  remark: string
  files: string[]
  place?: MapPoint
}

export interface Patrol {
  /** Of the log which the back end has opened for the patrol */
  id: string
  /** What was found, as the back end marks it */
  found: readonly (Place & { icon?: string })[]
  unsent: readonly UnsentPoint[]
  begun?: Begun
  /** Missing unless the page for it is open, or was when the app was closed. */
  noting?: Noting
  /** The log was ended elsewhere, and takes nothing more. */
  isOver?: boolean
}

const savePoint = 'api/app/work/inspectionLogApi/saveInspectionLogPoint'

/** What is found is noted on the phone, so that nobody waits for a connection, and sent in the background. */
function patrol(type: PatrolType, title: string, types: string) {
  const walk = createWalk<Patrol>(`storage_patrolPoints_${type}`)

  /** The log that is open for the user. Its id is empty while there is none. Another than that of the patrol ends that. */
  async function findOpen(options?: RequestOptions) {
    const id = walk.about?.id
    const reply = await getReply('api/app/work/inspectionLogApi/checkSafetyInspectionLog', { type }, options)
    if (reply.error) return reply
    const open = reply.data ?? { id: '', pointList: [] }
    if (id && id === walk.about?.id && id !== open.id) walk.change({ isOver: true })
    return { ...reply, data: open }
  }

  async function readLog(id: string) {
    const open = await findOpen({ quiet: true })
    return open.error || open.data.id === id ? open : getReply('api/app/work/inspectionLogApi/get', { id }, { quiet: true })
  }

  const findPoint = (key: string) => walk.about?.unsent.find((point) => point.key === key)
  const changePoint = (key: string, change: Partial<UnsentPoint>) =>
    walk.change({ unsent: walk.about?.unsent.map((point) => (point.key === key ? { ...point, ...change } : point)) })
  const takeOut = ({ key }: UnsentPoint) => walk.change({ unsent: walk.about?.unsent.filter((point) => point.key !== key) })

  /** It has arrived, or goes no further. */
  function drop(point: UnsentPoint) {
    takeOut(point)
    point.files.forEach(dropFile)
  }

  /** Answers whether another may follow. Only one is ever in doubt: it has arrived where the log holds one more like it. */
  async function send(point: UnsentPoint, inspectionLogId: string): Promise<boolean> {
    const { key, files, latitude, longitude, remark, inspectionTypeId, typeIds } = point
    const isLike = (other: Place) => saysNothingElse(other, { latitude, longitude, remark })
    const doubt = computed({ get: () => findPoint(key)?.doubt, set: (doubt) => changePoint(key, { doubt }) })

    async function find({ before }: PointDoubt) {
      const log = await readLog(inspectionLogId)
      if (log.error) return shownBy(log)
      const like = log.data?.pointList?.filter(isLike) ?? []
      return like.length > before ? done<typeof savePoint>(like.at(-1)) : 'missing'
    }

    async function post(options: RequestOptions) {
      const address = typeIds && (await geocode(point))
      const image = files.flatMap((file) => sentAddress(file) ?? []).join()
      const found: FoundPoint = { inspectionLogId, latitude, longitude, address, remark, inspectionTypeId, typeIds, image }
      const reply = await exchange('POST', savePoint, found, options)
      if (reply.error && !reply.lost) changePoint(key, { refusal: reply.msg })
      return reply
    }

    const sending = createSending<typeof savePoint, PointDoubt>(doubt, find, nobody)
    const earlier = await sending.recall()
    if (!earlier) return false
    doubt.value = undefined
    let arrived = earlier === true ? undefined : earlier
    if (!arrived) {
      const open = await findOpen({ quiet: true })
      if (open.error || open.data.id !== inspectionLogId) return false
      arrived = await sending.send({ id: key, before: open.data.pointList?.filter(isLike).length ?? 0 }, post)
    }
    if (arrived && walk.about && findPoint(key)) {
      walk.change({ found: [...walk.about.found, { latitude, longitude, icon: arrived.data?.icon }] })
      drop(point)
    }
    return !doubt.value
  }

  /** What was sent is settled first. The rest waits for its files, and once the patrol is over for the next one. */
  const findNext = (tried?: ReadonlySet<string>) =>
    walk.about?.unsent.find(({ doubt }) => doubt) ??
    walk.about?.unsent.find(({ key, files }) => !walk.about?.isOver && !tried?.has(key) && files.every(sentAddress))

  /** Tries each once: one that is refused holds up no other. */
  const { run: sendFound } = useSingleRun(async () => {
    const tried = new Set<string>()
    walk.change({ unsent: walk.about?.unsent.map((point) => ({ ...point, refusal: undefined })) })
    const sendNext = () =>
      inOneWindow(`found.${type}`, async () => {
        const next = findNext(tried)
        if (!next || !walk.about) return false
        tried.add(next.key)
        return send(next, walk.about.id)
      })
    while (await sendNext());
  })

  /** For a guard who won't wait any longer for photos and videos */
  function leaveOutFiles() {
    for (const { key, files } of walk.about?.unsent ?? []) changePoint(key, { files: files.filter(sentAddress) })
  }

  /** For one that the back end doesn't take as it is */
  function fillInAnew(point: UnsentPoint) {
    const { typeIds, inspectionTypeId = '', remark, files, latitude, longitude } = point
    walk.change({ begun: { chosen: typeIds ?? [inspectionTypeId], remark, files: [...files], place: { latitude, longitude } } })
    takeOut(point)
  }

  leavesByItself(() => findNext() !== undefined && `${walk.about!.unsent.length}处巡查异常`)
  sendWhile(() => findNext() !== undefined, sendFound)

  return { title, types, walk, findOpen, sendFound, leaveOutFiles, fillInAnew, drop }
}

export const patrolKinds = {
  SAFETY: patrol('SAFETY', '安全巡查', '安全风险等级'),
  ROAD: patrol('ROAD', '道路巡查', '道路异常描述')
}

export const patrolType = (pageType?: string): PatrolType => (pageType === 'ROAD' ? 'ROAD' : 'SAFETY')
