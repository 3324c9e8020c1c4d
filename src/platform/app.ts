import { App } from '@capacitor/app'
import { isAndroidApp, isApp } from './device'
import { inForeground, pressBack } from './pages'

let runsOn = false

/** From now on the app isn't ended any more: it goes to the background, where its work continues. */
export function runOn() {
  runsOn = true
}

/** Ends the app. A browser window and an app on an iPhone are the user's to close. */
export function quitApp() {
  if (isAndroidApp()) void (runsOn ? App.minimizeApp() : App.exitApp())
}

/** Lets Android's back key go back, from a video in full screen to its page. Where there is nothing to go back to, the second press in a row quits. */
export function followBackKey(announceQuit: () => void) {
  if (!isAndroidApp()) return
  let lastPress = 0
  void App.addListener('backButton', () => {
    if (document.fullscreenElement) return void document.exitFullscreen()
    if (pressBack()) return
    const isSecond = Date.now() - lastPress < 2000
    if (runsOn || isSecond) return quitApp()
    lastPress = Date.now()
    announceQuit()
  })
}

/** Tells of each address by which another app or a web page has opened this one. */
export function onLaunchAddress(handler: (address: string) => void) {
  if (isApp()) void App.addListener('appUrlOpen', ({ url }) => handler(url))
}

/** From a browser: goes on in the installed app, on a page that the app knows by this name. */
export function openInstalledApp(page: string) {
  location.href = `vexmoral://page=${page}`
}

/** Pages are hidden and shown together with the app. */
export function followForeground() {
  // While somebody is on their way, Android calls a hidden page visible, so that its timers go on.
  if (isAndroidApp()) void App.addListener('appStateChange', ({ isActive }) => (inForeground.value = isActive))
  else document.addEventListener('visibilitychange', () => (inForeground.value = !document.hidden))
}

/** The app begins under its start picture, until there is something to see. */
export async function hideStartPicture() {
  if (!isApp()) return
  const { SplashScreen } = await import('@capacitor/splash-screen')
  await SplashScreen.hide()
}

/** A browser window keeps the shape that it has. */
export async function lockOrientation(orientation: 'portrait' | 'landscape') {
  if (!isApp()) return
  const { ScreenOrientation } = await import('@capacitor/screen-orientation')
  await ScreenOrientation.lock({ orientation: `${orientation}-primary` })
}

/** Whether the server has a newer app than this one. Nobody knows without a connection. */
export async function isOutdated(): Promise<boolean> {
  const own = document.querySelector('script[type=module]')!.getAttribute('src')!
  try {
    const response = await fetch(location.pathname, { cache: 'no-store', signal: AbortSignal.timeout(5000) })
    const page = await response.text()
    return page.includes(document.title) && !page.includes(own)
  } catch {
    return false
  }
}
