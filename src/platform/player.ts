import { shallowReactive } from 'vue'

export type PlayEnd = 'ended' | 'stopped' | 'failed'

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

export function pauseSound() {
  player?.pause()
}

/** The next time it begins anew. */
export function stopSound(how: PlayEnd = 'stopped') {
  player?.pause()
  Object.assign(heard, { address: '', playing: false, seconds: 0 })
  finish(how)
}

/** Two short notes. */
export function chime() {
  const context = new AudioContext()
  const [first, second] = [880, 1175]
  for (const [start, pitch] of [[0, first], [0.12, second]] as const) {
    const note = new OscillatorNode(context, { frequency: pitch })
    const volume = new GainNode(context, { gain: 0 })
    volume.gain.setValueAtTime(0.15, context.currentTime + start)
    volume.gain.exponentialRampToValueAtTime(0.001, context.currentTime + start + 0.3)
    note.connect(volume).connect(context.destination)
    note.start(context.currentTime + start)
    note.stop(context.currentTime + start + 0.3)
    note.onended = () => pitch === second && void context.close()
  }
}
