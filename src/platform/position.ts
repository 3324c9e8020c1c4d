import { Geolocation, type Position as Reading } from '@capacitor/geolocation'

export interface Position {
  latitude: number
  longitude: number
}

/** The phone's location service is off, the app may not use it, or there is no signal. */
export type PositionFailure = 'off' | 'denied' | 'none'

// Left to itself, an Android phone tells a watch every ten seconds where it is.
const options = { enableHighAccuracy: true, maximumAge: 1000, interval: 2000, minimumUpdateInterval: 1000 }
const patience = 15_000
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

const after = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

/** Some browsers never answer when the user leaves the question for permission alone. */
const noAnswer = () => after(patience).then(() => Promise.reject(new Error('No answer')))

const positionOf = ({ coords }: Reading): Position => ({ latitude: coords.latitude, longitude: coords.longitude })

/** What each watch under way was told last. */
const watched = new Map<AbortSignal, Position>()

/** Reads the position once, asking the user for permission where that is needed. A watch under way knows it already. */
export async function readPosition(): Promise<Position | PositionFailure> {
  const known = [...watched.values()].at(-1)
  if (known) return known
  try {
    return positionOf(await Promise.race([Geolocation.getCurrentPosition(options), noAnswer()]))
  } catch (error) {
    return failures[(error as { code?: string }).code ?? ''] ?? 'none'
  }
}

/** Whether the location service is on and open to the app. The user isn't asked. */
export const mayLocate = () =>
  Geolocation.checkPermissions().then(
    ({ coarseLocation }) => coarseLocation === 'granted',
    () => false
  )

/** Settles when the watch has failed or the signal has ended it; by then it is cleared. */
function watchOnce(onReading: (position: Position) => void, signal: AbortSignal) {
  return new Promise<void>((resolve) => {
    const watch = Geolocation.watchPosition(options, (reading) => {
      if (!reading) return end()
      if (signal.aborted) return
      watched.set(signal, positionOf(reading))
      onReading(positionOf(reading))
    })
    const clear = async () => Geolocation.clearWatch({ id: await watch })
    const end = () => {
      watched.delete(signal)
      void clear().then(resolve, resolve)
    }
    signal.addEventListener('abort', end, { once: true })
    watch.catch(end)
  })
}

/** Follows the position until the signal ends it, also across stretches without signal or permission. */
export async function watchPosition(onReading: (position: Position) => void, signal: AbortSignal) {
  for (let wait = 0; !signal.aborted; wait = pause) {
    await after(wait)
    if ((await mayLocate()) && !signal.aborted) await watchOnce(onReading, signal)
  }
}
