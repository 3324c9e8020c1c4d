import { createGlobalState } from '@vueuse/core'
import { computed } from 'vue'
import { geocode } from '@/core/geocode'
import { dropFile, sentAddress } from '@/core/keptFiles'
import { useSingleRun } from '@/core/singleRun'
import { leavesByItself } from '@/core/onTheWay'
import { getDistance, pointsOf, type MapPoint, type Place } from '@/core/points'
import { askWhile } from '@/core/polling'
import { listOf, makeRecord, type RecordDoubt } from '@/core/records'
import { getReply, type RequestOptions } from '@/core/requests'
import { isLogin } from '@/core/session'
import { inOneWindow } from '@/platform/storage'
import { createWalk } from '@/shared/walks/walk'
import type { FoundPoint, PatrolType } from './api'

/** Something found that the back end doesn't have yet. Nor may it have its photos and videos. */
interface UnsentPoint extends Omit<FoundPoint, 'inspectionLogId' | 'image' | 'address'> {
  key: string
  files: readonly string[]
  /** It was sent, and nobody knows whether it has arrived. */
  doubt?: RecordDoubt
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

/** What is found is noted on the phone, so that nobody waits for a connection, and sent in the background. */
function patrol(type: PatrolType, title: string, types: string) {
  const walk = createWalk<Patrol>(`storage_patrolPoints_${type}`)

  /** The log that is open for the user. Its id is empty while there is none. */
  async function findOpen(options?: RequestOptions) {
    const reply = await getReply('api/app/work/inspectionLogApi/checkSafetyInspectionLog', { type }, options)
    return reply.error ? reply : { data: reply.data ?? { id: '', pointList: [] } }
  }

  const pointsFound = listOf(
    'api/app/work/inspectionLogApi/checkSafetyInspectionLog',
    { type },
    (open) => open?.pointList ?? []
  )

  const changePoint = (key: string, change: Partial<UnsentPoint>) =>
    walk.change({ unsent: walk.about?.unsent.map((point) => (point.key === key ? { ...point, ...change } : point)) })

  /** Nobody waits for what leaves by itself: it does so once the back end can tell afterwards whether it has arrived. */
  async function canTell() {
    const question = pointsFound.question()
    const rows = await pointsFound.read(question)
    pointsFound.known = { question, rows: Promise.resolve(rows) }
    return rows !== undefined
  }

  async function send(point: UnsentPoint, inspectionLogId: string, quiet: boolean) {
    if (quiet && !(await canTell())) return false
    const { key, files, latitude, longitude, remark, inspectionTypeId, typeIds } = point
    const address = typeIds && (await geocode(point))
    const image = files.flatMap((file) => sentAddress(file) ?? []).join()
    const find = () => walk.about?.unsent.find((point) => point.key === key)
    const doubt = computed({ get: () => find()?.doubt, set: (doubt) => changePoint(key, { doubt }) })
    const reply = await makeRecord(
      'api/app/work/inspectionLogApi/saveInspectionLogPoint',
      { inspectionLogId, latitude, longitude, address, remark, inspectionTypeId, typeIds, image },
      pointsFound,
      doubt,
      {
        quiet,
        says: (found) => pointsOf([found]).some((place) => getDistance(point, place) < 1),
        // What has been stored isn't sent again, even if its photos have changed since.
        rest: () => undefined
      }
    )
    if (!reply || !walk.about || !find()) return false
    walk.change({
      found: [...walk.about.found, { latitude, longitude, icon: reply.data?.icon }],
      unsent: walk.about.unsent.filter((other) => other.key !== key)
    })
    files.forEach(dropFile)
    return true
  }

  const findNext = () => (walk.about?.isOver ? undefined : walk.about?.unsent.find(({ files }) => files.every(sentAddress)))

  /** Sends what was found and has its files at the back end, until something fails. */
  const { run: sendFound, busy: isSending } = useSingleRun(async ({ quiet = false } = {}) => {
    const sendNext = () =>
      inOneWindow(`found.${type}`, async () => {
        const next = findNext()
        return next !== undefined && walk.about !== undefined && send(next, walk.about.id, quiet)
      })
    while (findNext()) if (!(await sendNext())) return
  })

  /** For a guard who won't wait any longer for photos and videos */
  function leaveOutFiles() {
    for (const { key, files } of walk.about?.unsent ?? []) changePoint(key, { files: files.filter(sentAddress) })
  }

  leavesByItself(() => findNext() !== undefined && `${walk.about!.unsent.length}处巡查异常`)
  createGlobalState(() =>
    askWhile(
      () => isLogin() && findNext() !== undefined,
      async () => {
        await sendFound({ quiet: true })
        return 20_000
      }
    )
  )()

  return {
    title,
    types,
    walk,
    findOpen,
    sendFound,
    isSending,
    leaveOutFiles
  }
}

export const patrolKinds = {
  SAFETY: patrol('SAFETY', '安全巡查', '安全风险等级'),
  ROAD: patrol('ROAD', '道路巡查', '道路异常描述')
}

export const patrolType = (pageType?: string): PatrolType => (pageType === 'ROAD' ? 'ROAD' : 'SAFETY')
