import { shallowReactive } from 'vue'

type PlayEnd = 'ended' | 'stopped' | 'failed'

/** The one sound that is heard. */
export const heard = shallowReactive({ address: '', playing: false, seconds: 0 })

let player: HTMLAudioElement | undefined
let finish: (how: PlayEnd) => void = () => {}

function createPlayer() {
  const audio = new Audio()
  audio.ontimeupdate = () => (heard.seconds = audio.currentTime)
  audio.onended = () => stopSound('ended')
  // A phone call, for example, interrupts it.
  audio.onpause = () => (heard.playing = false)
  return audio
}

/** Plays a sound, from where it was paused or from its beginning, and answers how that ended. */
export function playSound(address: string): Promise<PlayEnd> {
  player ??= createPlayer()
  if (heard.address !== address) {
    stopSound()
    player.src = heard.address = address
  }
  finish('stopped')
  pauseVideos()
  heard.playing = true
  return new Promise((resolve) => {
    finish = resolve
    player!.play().catch((reason: DOMException) => {
      // Another sound has taken its place, or it was paused before it began.
      if (reason.name !== 'AbortError') stopSound('failed')
    })
  })
}

export function pauseVideos(except?: EventTarget) {
  for (const video of document.querySelectorAll('video')) if (video !== except) video.pause()
}

/** A video stands in its page and may be started there by its own controls. The sound and the other videos end then. */
function giveWay({ target }: Event) {
  if (!(target instanceof HTMLVideoElement)) return
  pauseVideos(target)
  stopSound()
}
document.addEventListener('play', giveWay, { capture: true })

/**
 * Neither its controls nor `play` would wake a video that couldn't be fetched. So it is laid anew, to be fetched once
 * the user wants it, and goes on where it broke off. Who had wanted to see it is told.
 */
export function reviveVideos(tell: () => void) {
  const revive = ({ target }: Event) => {
    if (!(target instanceof HTMLVideoElement)) return
    const { currentTime, src, paused, autoplay } = target
    // `load` would fetch it at once, and again and again.
    Object.assign(target, { autoplay: false, preload: 'none', src })
    target.currentTime = currentTime
    if (!paused || autoplay) tell()
  }
  document.addEventListener('error', revive, { capture: true })
}

export function pauseSound() {
  player?.pause()
}

/** The next time it begins anew. */
export function stopSound(how: PlayEnd = 'stopped') {
  player?.pause()
  Object.assign(heard, { address: '', playing: false, seconds: 0 })
  finish(how)
}

let chimes: AudioContext | undefined

/** Two short notes. */
export function chime() {
  chimes ??= new AudioContext()
  // Before the user has touched the page, browsers let nothing be heard.
  void chimes.resume()
  for (const [delay, frequency] of [
    [0, 880],
    [0.12, 1175]
  ] as const) {
    const start = chimes.currentTime + delay
    const note = new OscillatorNode(chimes, { frequency })
    const volume = new GainNode(chimes, { gain: 0 })
    volume.gain.setValueAtTime(0.15, start)
    volume.gain.exponentialRampToValueAtTime(0.001, start + 0.3)
    note.connect(volume).connect(chimes.destination)
    note.start(start)
    note.stop(start + 0.3)
  }
}
