import { Capacitor } from '@capacitor/core'
import { Device } from '@capacitor/device'

export const android = 1
export const ios = 2

// iPads call themselves Macs, which have no touch screens.
const isIos = () => /iPhone|iPad|iPod|Macintosh/.test(navigator.userAgent) && navigator.maxTouchPoints > 0
const isAndroid = () => /Android/.test(navigator.userAgent)

/** Whether the app runs as an installed app, not in a browser. */
export const isApp = () => Capacitor.isNativePlatform()
export const isAndroidApp = () => Capacitor.getPlatform() === 'android'
export const isIphoneApp = () => Capacitor.getPlatform() === 'ios'

export const switchPlatform = () => (isIos() ? ios : android)

export function getDeviceName(): string {
  if (isIos()) return 'ios'
  return isAndroid() ? 'android' : '未知'
}

/** Nothing where a browser can't fetch the plugin's code for want of a connection. */
export const getDeviceInfo = () =>
  Device.getInfo().then(
    ({ manufacturer, model, operatingSystem, osVersion }) =>
      `手机品牌：${manufacturer},手机型号：${model},操作系统版本：${operatingSystem} ${osVersion}`,
    () => ''
  )

/** A browser has no identifier of its own, it gets a new one. */
export async function getDeviceId(): Promise<string> {
  return isApp() ? (await Device.getId()).identifier : crypto.getRandomValues(new Uint32Array(4)).join('-')
}
