import { Geolocation, type PermissionStatus, type Position as Reading } from '@capacitor/geolocation'
import { isAndroidApp, isIphoneApp } from './device'
import { sleep } from './sleep'

export interface Position {
  latitude: number
  longitude: number
}

interface PositionReading extends Position {
  /** How far off it may be, in metres */
  accuracy: number
}

/**
 * The phone's location service is off, the app may not use it, or only roughly, or there is no signal. Where a phone tells
 * nothing but a rough place, it may be unclear which of the last two it is.
 */
export type PositionFailure = 'off' | 'denied' | 'rough' | 'none' | 'unclear'

// Left to itself, an Android phone tells a watch every ten seconds where it is.
const options = { enableHighAccuracy: true, maximumAge: 1000, interval: 2000, minimumUpdateInterval: 1000 }
const pause = 5000

const failures: Record<string, PositionFailure> = {
  // In a browser.
  1: 'denied',
  // On a phone.
  'OS-PLUG-GLOC-0003': 'denied',
  'OS-PLUG-GLOC-0008': 'denied',
  'OS-PLUG-GLOC-0007': 'off',
  'OS-PLUG-GLOC-0009': 'off',
  'OS-PLUG-GLOC-0017': 'off'
}

/** In metres. What may be further off says in which part of the area somebody is, at best. */
const furthestOff = 1000
export const isRough = ({ accuracy }: PositionReading) => accuracy > furthestOff

/** In milliseconds. An iPhone first tells where it was when it last looked, be that at home. */
const oldest = 10_000
/** One that may tell no more than a rough place looks some four times an hour. */
const oldestRough = 20 * 60_000
const isPresent = ({ timestamp }: Reading, longest = oldest) => !isIphoneApp() || Date.now() - timestamp < longest
const lookAgain = 1000

const readingOf = ({ coords: { latitude, longitude, accuracy } }: Reading): PositionReading => ({
  latitude,
  longitude,
  accuracy
})

const readings = new Set<Promise<unknown>>()
const watches = new Set<{ giveWay: () => Promise<void> }>()

const checkPermissions = (check: (states: PermissionStatus) => boolean) =>
  Geolocation.checkPermissions().then(check, () => false)

/** Whether the user lets an Android phone tell no more than a rough place. An iPhone keeps that to itself. */
const isKeptRough = () => checkPermissions(({ location, coarseLocation }) => location !== coarseLocation)

async function readOnce(patience: number, roughly: boolean): Promise<PositionReading | PositionFailure> {
  // While a browser is watched, it tells nobody else where it is until that has changed.
  await Promise.all([...watches].map((watch) => watch.giveWay()))
  // Some browsers never answer when the user leaves the question for permission alone.
  const noAnswer = sleep(patience).then(() => Promise.reject(new Error('No answer')))
  const inTime = <Answer>(answer: Promise<Answer>) => Promise.race([noAnswer, answer])
  // Asked for more than it may tell, Android asks the user first.
  const enableHighAccuracy = !roughly || !(await isKeptRough())
  // The phone drops what isn't a whole number.
  const question = { ...options, enableHighAccuracy, timeout: Math.ceil(patience) }
  let rough: PositionReading | undefined
  try {
    for (;;) {
      const reading = await inTime(Geolocation.getCurrentPosition(question))
      if (!isRough(reading.coords)) {
        if (isPresent(reading)) return readingOf(reading)
      } else if (isPresent(reading, oldestRough)) {
        rough = readingOf(reading)
        if (await isKeptRough()) return roughly ? rough : 'rough'
      }
      await inTime(sleep(lookAgain))
    }
  } catch (error) {
    if (roughly && rough) return rough
    const failure = failures[(error as { code?: string }).code ?? '']
    if (failure) return failure
    if (rough && !isAndroidApp()) return 'unclear'
    return (await isKeptRough()) ? 'rough' : 'none'
  }
}

/**
 * Reads where the phone is now, asking the user for permission where that is needed. One that may be far off is told only
 * to whoever takes it `roughly`, and only where nothing better comes.
 */
export function readPosition(patience: number, roughly = false): Promise<PositionReading | PositionFailure> {
  const reading = readOnce(patience, roughly).finally(() => readings.delete(reading))
  readings.add(reading)
  return reading
}

/** Whether the location service is on and open to the app. The user isn't asked. */
export const mayLocate = () => checkPermissions(({ coarseLocation }) => coarseLocation === 'granted')

/** Whether an Android phone is just asking its user. Until they answer, it refuses whatever else needs the position. */
export const isAskingUser = () => checkPermissions(({ coarseLocation }) => isAndroidApp() && coarseLocation === 'prompt')

/** Resolves when the watch has ended: with true if a single reading needed the receiver. */
function watchOnce(onReading: (reading: PositionReading) => void, signal: AbortSignal) {
  return new Promise<boolean>((resolve) => {
    const id = Geolocation.watchPosition(options, (reading) => {
      if (!reading) void end(false)
      else if (watches.has(watch) && isPresent(reading) && !isRough(reading.coords)) onReading(readingOf(reading))
    })
    const watch = { giveWay: () => end(true) }
    watches.add(watch)

    async function end(gaveWay: boolean) {
      watches.delete(watch)
      await id.then((id) => Geolocation.clearWatch({ id })).catch(() => {})
      resolve(gaveWay)
    }
    signal.addEventListener('abort', () => void end(false), { once: true })
    id.catch(() => end(false))
  })
}

/** Follows the position until the signal ends it, also across stretches without signal or permission. */
export async function watchPosition(onReading: (reading: PositionReading) => void, signal: AbortSignal) {
  while (!signal.aborted) {
    await Promise.all(readings)
    const goesOn = (await mayLocate()) && !signal.aborted && (await watchOnce(onReading, signal))
    if (!goesOn) await sleep(pause)
  }
}
