import { createSharedComposable } from '@vueuse/core'
import { computed, onScopeDispose, ref, shallowReactive, shallowRef, watch, watchEffect, type Ref } from 'vue'
import { openSettings } from '@/platform/native'
import { onPageShow, usePageShown } from '@/platform/pages'
import {
  isAskingUser,
  isRough,
  mayLocate,
  readPosition,
  watchPosition,
  type Position,
  type PositionFailure
} from '@/platform/position'
import { wgs84togcj02 } from './coordinates'
import { currentLocation } from './currentLocation'
import { confirm, toast } from './feedback'
import { askToAllow } from './permissions'
import { getDistance, readPoints, type MapPoint } from './points'
import { token } from './session'

/** Where maps open that know no other place */
export const [defaultPlace] = readPoints(import.meta.env.VITE_DEFAULT_PLACE)

const tries = 3
/** For all of them together, in milliseconds */
const patience = 15_000
/** The same where a reading of the last minutes will do. */
const shortPatience = 8000
/** So old a reading still says where somebody is. */
const lately = 3 * 60_000
/** By the clock: `performance.now()` stands still while a phone sleeps, which may be carried on meanwhile. */
let readAt = -Infinity
let locateFailCount = 0
const lastFailure = shallowRef<PositionFailure>()
let permissionPromptAllowed = true
let gpsPromptAllowed = true

/** A reading as maps have it: phones and browsers read WGS-84. */
export const onMap = (position: Position): MapPoint => wgs84togcj02(position)

function keep(position: Position): MapPoint {
  readAt = Date.now()
  lastFailure.value = undefined
  return (currentLocation.value = onMap(position))
}

/** Where the user was in the last minutes, for when the phone doesn't say where they are now. */
export const recentLocation = (age = lately) => (Math.abs(Date.now() - readAt) < age ? currentLocation.value : undefined)

async function askForService() {
  if (!gpsPromptAllowed) return
  gpsPromptAllowed = false
  await confirm({ content: '请打开定位服务功能', showCancel: false })
  if (!(await mayLocate())) await openSettings('location')
}

async function askForPermission(content: string) {
  if (!permissionPromptAllowed) return
  permissionPromptAllowed = false
  if (!(await isAskingUser())) await askToAllow('定位', content)
  permissionPromptAllowed = true
}

const advice: Record<PositionFailure, string> = {
  off: '请打开定位服务',
  denied: '请允许使用定位',
  rough: '请打开“精确位置”',
  none: '请到开阔处再试',
  unclear: '请到开阔处再试，或打开“精确位置”'
}

const unlocated = (failure: PositionFailure) => `没有定位到您，${advice[failure]}`

/** For pages that don't know yet where the user is: what keeps it back */
export const positionNote = computed(() => (lastFailure.value ? unlocated(lastFailure.value) : '正在定位'))

const remedies: Record<PositionFailure, () => Promise<void> | void> = {
  off: askForService,
  denied: () => askForPermission('获取定位权限失败'),
  rough: () => askForPermission('手机只提供大概位置，请在定位权限中打开“精确位置”'),
  none: () => {},
  unclear: () => toast(unlocated('unclear'))
}

export interface Whereabouts {
  position: MapPoint
  /** How far off that may be, in metres */
  accuracy: number
}

async function read(end: number, roughly = false): Promise<Whereabouts | PositionFailure> {
  const reading = await readPosition(end - performance.now(), roughly)
  if (typeof reading === 'object') {
    locateFailCount = 0
    return { position: isRough(reading) ? onMap(reading) : keep(reading), accuracy: reading.accuracy }
  }
  locateFailCount += 1
  const mayCome = reading === 'none' && locateFailCount < tries && performance.now() < end
  if (mayCome) return read(end, roughly)
  // A phone that has told an exact place since the app was opened may do so.
  const failure = reading === 'unclear' && readAt > -Infinity ? 'none' : reading
  lastFailure.value = failure
  return failure
}

/** Where the user is now. A dialog says what they can do about it where that can't be told, unless it is to be done quietly. */
export async function getWhereabouts(quietly = false, end = performance.now() + patience): Promise<Whereabouts | undefined> {
  const reading = await read(end)
  if (typeof reading === 'object') return reading
  if (!quietly) void remedies[reading]()
  return undefined
}

/** The same without the accuracy */
export const getLocation = async (...how: Parameters<typeof getWhereabouts>): Promise<MapPoint | undefined> =>
  (await getWhereabouts(...how))?.position

/**
 * The same for a record of having been here, for which a reading of the last minutes will do. Answers nothing once the
 * user has been told that it can't be made, nor to anybody but who has asked. Where it isn't `needed`, nobody is told.
 */
export async function locate(needed = true): Promise<MapPoint | undefined> {
  const asker = token.value
  const end = performance.now() + (recentLocation() ? shortPatience : patience)
  const reading = await read(end)
  if (token.value !== asker) return undefined
  if (typeof reading === 'object') return reading.position
  const position = recentLocation()
  if (position || !needed) return position
  void remedies[reading]()
  toast(unlocated(reading))
  return undefined
}

/** In metres */
const stretch = 50
export const hasMoved = (from: MapPoint | undefined, to: MapPoint) => !from || getDistance(from, to) >= stretch

interface NearbyList {
  readonly status: string
  refresh: () => Promise<unknown>
}

/**
 * For a list of what is near the user. It waits for no signal, and asks `onShow` from the last place known: `currentLocation`.
 * Once the phone has told that they are elsewhere by now, it is brought up to date.
 */
export function keepNearby(list: NearbyList) {
  const hasNewPlace = ref(false)
  // Without any place the list may need one. What to do about that needn't be said on every return.
  let quietly = currentLocation.value !== undefined
  onPageShow(async () => {
    const last = currentLocation.value
    const reading = getLocation(quietly)
    quietly = true
    const now = await reading
    if (now && hasMoved(last, now)) hasNewPlace.value = true
  })
  watchEffect(() => {
    if (!hasNewPlace.value || ['waiting', 'loading'].includes(list.status)) return
    hasNewPlace.value = false
    void list.refresh()
  })
}

/** Where to look for whoever calls for help, be that only roughly. Nobody is asked for anything. */
export async function getRoughLocation(patience: number): Promise<MapPoint | undefined> {
  const reading = await read(performance.now() + patience, true)
  return typeof reading === 'object' ? reading.position : undefined
}

/**
 * Follows the user while a page in sight wants to know where they are, and begins anew when the user comes back to one: by
 * then they may be elsewhere.
 */
function followPosition(quietly: boolean) {
  const position = shallowRef<MapPoint>()
  const followers = shallowReactive(new Set<{ shown: Readonly<Ref<boolean>> }>())
  let hasBegun = false
  watch(currentLocation, (read) => (position.value = read), { flush: 'sync' })
  watch(
    () => [...followers].some(({ shown }) => shown.value),
    async (shown, _before, onCleanup) => {
      if (!shown) return
      position.value = recentLocation()
      const away = new AbortController()
      onCleanup(() => away.abort())
      // What to do about a missing position needn't be said on every return.
      const again = hasBegun
      hasBegun = true
      if (!position.value) {
        lastFailure.value = undefined
        await getLocation(quietly || again)
      }
      await watchPosition(keep, away.signal)
    },
    { flush: 'sync' }
  )
  return { position, followers }
}

function createFollower(quietly: boolean) {
  const useFollowed = createSharedComposable(() => followPosition(quietly))
  return () => {
    const { position, followers } = useFollowed()
    const follower = { shown: usePageShown() }
    followers.add(follower)
    onScopeDispose(() => followers.delete(follower))
    return position
  }
}

export const usePosition = createFollower(false)

/** Without a dialog, which in an emergency would stand between the user and help. */
export const usePositionQuietly = createFollower(true)
