import { registerPlugin } from '@capacitor/core'
import { isAndroidApp } from './device'

/** What the app's own native plugins do. Where a phone or browser lacks one, callers are answered false or nothing. */

interface StepCounter {
  /** Steps walked on a day, YYYY-MM-DD, if they were counted. */
  countSteps(options: { day: string }): Promise<{ steps?: number }>
}

interface WakeLock {
  /**
   * Keeps the app running while the screen is off, until each name has been released. Android shows a notice of it, an
   * iPhone wakes the page so many milliseconds apart.
   */
  acquire(options: { name: string; interval: number }): Promise<void>
  release(options: { name: string }): Promise<void>
}

interface VideoCall {
  call(options: CallOptions): Promise<void>
}

interface OwnLocation {
  /** Where the phone is by the app's own positioning, for comparing it with the system's. */
  read(): Promise<{ longitude: number; latitude: number }>
}

interface Documents {
  /** Shows a file that was handed to the phone in the app that is made for it, a package in the installer. */
  open(options: { uri: string }): Promise<void>
}

interface SystemSettings {
  open(options: { page: SettingsPage }): Promise<void>
  /** What an Android phone allows the app */
  checkPermissions(): Promise<{ camera: PermissionState }>
}

export interface CallMember {
  userId: string
  userName: string
}

interface CallOptions {
  fromId: string
  fromName: string
  userList: CallMember[]
}

type SettingsPage = 'app' | 'location'

/** A browser counts no steps; "steps" can be stored there by hand. */
const storedSteps: StepCounter = {
  countSteps() {
    const steps = sessionStorage.getItem('steps')
    return Promise.resolve({ steps: steps === null ? undefined : Number(steps) })
  }
}

const endLock = new Map<string, () => void>()

/** Browsers don't freeze a page that holds a lock. */
const pageLock: WakeLock = {
  acquire({ name }) {
    const over = new Promise<void>((end) => endLock.set(name, end))
    void navigator.locks.request(name, { mode: 'shared' }, () => over)
    return Promise.resolve()
  },
  release: ({ name }) => Promise.resolve(endLock.get(name)?.())
}

/** On an iPhone the app itself shows them. */
const ownViewer: Documents = {
  async open({ uri }) {
    const { FileViewer } = await import('@capacitor/file-viewer')
    await FileViewer.openDocumentFromLocalPath({ path: new URL(uri).pathname })
  }
}

const StepCounter = registerPlugin<StepCounter>('StepCounter', { web: storedSteps })
const WakeLock = registerPlugin<WakeLock>('WakeLock', { web: pageLock })
const VideoCall = registerPlugin<VideoCall>('VideoCall')
const OwnLocation = registerPlugin<OwnLocation>('OwnLocation')
const Documents = registerPlugin<Documents>('Documents', { ios: ownViewer })
const SystemSettings = registerPlugin<SystemSettings>('SystemSettings')

const succeeds = (call: Promise<unknown>) =>
  call.then(
    () => true,
    () => false
  )

export const countSteps = (day: string) =>
  StepCounter.countSteps({ day }).then(
    ({ steps }) => steps,
    () => undefined
  )

export const wakeLock = (name: string, interval: number) => succeeds(WakeLock.acquire({ name, interval }))
export const releaseWakeLock = (name: string) => succeeds(WakeLock.release({ name }))
export const placeVideoCall = (options: CallOptions) => succeeds(VideoCall.call(options))
export const readOwnLocation = () => OwnLocation.read().catch(() => undefined)
export const openHandedFile = (uri: string) => succeeds(Documents.open({ uri }))
export const openSettings = (page: SettingsPage) => succeeds(SystemSettings.open({ page }))

/** Only Android phones tell. */
export const mayUseCamera = async () => !isAndroidApp() || (await SystemSettings.checkPermissions()).camera === 'granted'
