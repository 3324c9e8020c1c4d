import { shallowRef, watch } from 'vue'
import { ios, switchPlatform } from '@/platform/device'
import { openSettings } from '@/platform/native'
import { inForeground } from '@/platform/pages'
import { mayLocate, readPosition, watchPosition, type Position, type PositionFailure } from '@/platform/position'
import { storedRef } from '@/platform/storage'
import { wgs84togcj02 } from './coordinates'
import { confirm, toast } from './feedback'

/** A position on the datum of Chinese maps. */
export type LocationFix = Position

/** The last position read, be it old. */
export const currentLocation = storedRef<LocationFix>('currentLocation')

const tries = 3
let locateFailCount = 0
let permissionPromptAllowed = true
let gpsPromptAllowed = true

function keep(position: Position): LocationFix {
  // iPhones read WGS-84.
  return (currentLocation.value = switchPlatform() === ios ? wgs84togcj02(position) : position)
}

async function askForService() {
  if (!gpsPromptAllowed) return
  gpsPromptAllowed = false
  await confirm({ content: '请打开定位服务功能', showCancel: false })
  if (!(await mayLocate())) await openSettings('location')
}

async function askForPermission() {
  if (!permissionPromptAllowed) return
  permissionPromptAllowed = false
  const agreed = await confirm({ title: '温馨提示', content: '获取定位权限失败', confirmText: '去设置' })
  permissionPromptAllowed = true
  if (agreed && !(await openSettings('app'))) toast('请在浏览器的网站设置中允许定位')
}

const remedies: Record<PositionFailure, () => Promise<void> | void> = {
  off: askForService,
  denied: askForPermission,
  none: () => {}
}

/** Where the user is now, or false. A dialog says what the user can do about it, unless it is to be done quietly. */
export async function getLocation(quietly = false): Promise<LocationFix | false> {
  const reading = await readPosition()
  if (typeof reading === 'object') {
    locateFailCount = 0
    return keep(reading)
  }
  locateFailCount += 1
  if (locateFailCount < tries) return getLocation(quietly)
  if (!quietly) void remedies[reading]()
  return false
}

/** The same for a record of having been here. Answers nothing once the user has been told that it can't be made. */
export async function locate(): Promise<LocationFix | undefined> {
  const position = await getLocation()
  if (position) return position
  // Below the dialog that may say what to do about it.
  toast('未获取到当前位置，请稍后再试', 'none', 'bottom')
  return undefined
}

/** Follows the user until the page closes, and begins anew when the app has been away: by then they may be elsewhere. */
export function usePosition() {
  const position = shallowRef<LocationFix>()
  watch(
    inForeground,
    async (shown, before, onCleanup) => {
      if (!shown) return
      const away = new AbortController()
      onCleanup(() => away.abort())
      // What to do about a missing position needn't be said on every return.
      position.value = (await getLocation(before === false)) || position.value
      await watchPosition((reading) => (position.value = keep(reading)), away.signal)
    },
    { immediate: true }
  )
  return position
}
