import { createGlobalState } from '@vueuse/core'
import { timeouts } from '@/core/environment'
import { dropFile, sentAddress } from '@/core/keptFiles'
import { useOnce } from '@/core/once'
import { getDistance, pointsOf, type Place } from '@/core/points'
import { askWhile } from '@/core/polling'
import { getResult, postResult } from '@/core/requests'
import { isLogin } from '@/core/session'
import { createWalk } from '@/shared/walks/walk'
import type { FoundPoint, PatrolType } from './api'

/** Something found that the back end doesn't have yet. Nor may it have its photos and videos. */
interface UnsentPoint extends Omit<FoundPoint, 'inspectionLogId' | 'image'> {
  files: readonly string[]
}

interface Patrol {
  /** Of the log which the back end has opened for the patrol */
  id: string
  /** What was found, as the back end marks it */
  found: readonly (Place & { icon?: string })[]
  unsent: readonly UnsentPoint[]
}

/** While the guard stands there and waits, or something is asked again soon */
const options = { quiet: true, timeout: timeouts.whileStanding }

/** What is found is noted on the phone, so that nobody waits for a connection, and sent in the background. */
function patrol(type: PatrolType, title: string, types: string) {
  const walk = createWalk<Patrol>(`storage_patrolPoints_${type}`)

  const findOpen = () => getResult('api/app/work/inspectionLogApi/checkSafetyInspectionLog', { type }, options)

  /** Whether its end was carried out, though the answer got lost */
  const findOver = async (id: string) => {
    const open = await findOpen()
    return open && open.data?.id !== id ? {} : undefined
  }

  /** Where the answer gets lost, the log is open all the same. */
  const start = () =>
    postResult('api/app/work/inspectionLogApi/saveStart', { type }, {
      masked: true,
      timeout: timeouts.whileStanding,
      async lookUp() {
        const id = (await findOpen())?.data?.id
        return id ? { data: { id } } : undefined
      }
    })

  /** Where nobody can look whether it has arrived already, it isn't sent once more. */
  async function send(point: UnsentPoint, { id, found }: Patrol) {
    if (!(await findOpen())) return false
    const { files, ...about } = point
    const image = files.flatMap((file) => sentAddress(file) ?? []).join()
    const path = 'api/app/work/inspectionLogApi/saveInspectionLogPoint'
    const reply = await postResult(path, { ...about, inspectionLogId: id, image }, {
      ...options,
      async lookUp() {
        const added = (await findOpen())?.data?.pointList?.slice(found.length)
        const same = added?.find((other) => pointsOf([other]).some((place) => getDistance(point, place) < 1))
        return same && { data: { icon: same.icon } }
      }
    })
    if (!reply || !walk.about?.unsent.includes(point)) return false
    const { latitude, longitude } = point
    walk.change({
      found: [...walk.about.found, { latitude, longitude, icon: reply.data?.icon }],
      unsent: walk.about.unsent.filter((other) => other !== point)
    })
    files.forEach(dropFile)
    return true
  }

  const findNext = () => walk.about?.unsent.find(({ files }) => files.every(sentAddress))

  /** Sends what was found and has its files at the back end, until something fails. */
  const { run: sendFound } = useOnce(async () => {
    for (let next = findNext(); next && walk.about; next = findNext()) if (!(await send(next, walk.about))) return
  })

  /** For a guard who won't wait any longer for photos and videos */
  function leaveOutFiles() {
    // One that has them all may be on its way.
    const withoutMissing = (point: UnsentPoint) =>
      point.files.every(sentAddress) ? point : { ...point, files: point.files.filter(sentAddress) }
    walk.change({ unsent: walk.about?.unsent.map(withoutMissing) })
  }

  createGlobalState(() =>
    askWhile(
      () => isLogin() && findNext() !== undefined,
      async () => {
        await sendFound()
        return 20_000
      }
    )
  )()

  return {
    title,
    types,
    walk,
    start,
    sendFound,
    leaveOutFiles,
    findOver
  }
}

export const patrolKinds = {
  SAFETY: patrol('SAFETY', '安全巡查', '安全风险等级'),
  ROAD: patrol('ROAD', '道路巡查', '道路异常描述')
}

export const patrolType = (pageType?: string): PatrolType => (pageType === 'ROAD' ? 'ROAD' : 'SAFETY')
