import { computed, onScopeDispose, readonly, ref, watch } from 'vue'
import { topPage } from '@/platform/pages'
import { heard, pauseSound, pauseVideos, playSound, reviveVideos, stopSound } from '@/platform/player'
import { recordSound, type Recording } from '@/platform/recorder'
import { fileAddress } from './environment'
import { toast } from './feedback'
import { askToAllow } from './permissions'

export { stopSound }

/** What a page lets be seen and heard ends when the user leaves it. */
function stopPlaying() {
  stopSound()
  pauseVideos()
}
watch(topPage, stopPlaying, { flush: 'sync' })
reviveVideos(() => toast('视频无法播放，请检查网络后再试'))

/** A recording that can be listened to. Another one that plays is stopped by it. */
export function useSound(file: () => string | undefined) {
  const address = computed(() => fileAddress(file() ?? ''))
  const isHeard = computed(() => heard.address !== '' && heard.address === address.value)

  return {
    playing: computed(() => isHeard.value && heard.playing),
    /** How far it has been played. */
    seconds: computed(() => (isHeard.value ? heard.seconds : 0)),
    /** From where it was paused. Answers whether it was heard to its end. */
    play: async () => {
      const how = await playSound(address.value)
      if (how === 'failed') toast('播放出错')
      return how === 'ended'
    },
    pause: pauseSound,
    stop: () => stopSound()
  }
}

/** Records speech, up to so many seconds. The page gets what was recorded, and how long it is. */
export function useRecorder(longest: number, take: (recording: File, seconds: number) => unknown) {
  const state = ref<'idle' | 'starting' | 'recording' | 'stopped' | 'cancelled'>('idle')
  const seconds = ref(0)
  let recording: Recording | undefined
  let started = 0
  let clock: ReturnType<typeof setInterval> | undefined

  /** The microphone takes a moment, and asks for permission the first time. Meanwhile the user may have let go. */
  async function start() {
    if (state.value !== 'idle') return
    state.value = 'starting'
    stopSound()
    recording = await recordSound()
    if (!recording) void askToAllow('麦克风', '无法录音，请允许使用麦克风')
    begin()
  }

  function begin() {
    started = Date.now()
    seconds.value = 0
    if (recording && state.value === 'starting') {
      state.value = 'recording'
      clock = setInterval(count, 1000)
    } else {
      const keep = state.value === 'stopped'
      state.value = 'recording'
      end(keep)
    }
  }

  function count() {
    seconds.value += 1
    if (seconds.value >= longest) end(true)
  }

  function end(keep: boolean) {
    if (state.value === 'starting') {
      state.value = keep ? 'stopped' : 'cancelled'
      return
    }
    clearInterval(clock)
    const file = recording?.stop()
    recording = undefined
    state.value = 'idle'
    if (file && keep) take(file, (Date.now() - started) / 1000)
  }

  onScopeDispose(() => end(false))

  return {
    recording: computed(() => state.value === 'recording'),
    /** How long it is or was, in whole seconds. */
    seconds: readonly(seconds),
    start,
    stop: () => end(true),
    /** Keeps nothing. */
    cancel: () => end(false)
  }
}
