import tap from './microphoneTap.js?url&no-inline'

/** Speech needs no more. */
const samplesPerSecond = 16_000
const kilobitsPerSecond = 32

export interface Recording {
  /** Ends it and answers what was recorded, an mp3. */
  stop: () => File
}

/** Records what is said. Answers nothing where there is no microphone, or the user doesn't allow it. */
export async function recordSound(): Promise<Recording | undefined> {
  const microphone = await navigator.mediaDevices?.getUserMedia({ audio: true }).catch(() => undefined)
  if (!microphone) return undefined
  const context = new AudioContext({ sampleRate: samplesPerSecond })
  const end = () => {
    microphone.getTracks().forEach((track) => track.stop())
    void context.close()
  }
  try {
    const [{ Mp3Encoder }] = await Promise.all([import('@breezystack/lamejs'), context.audioWorklet.addModule(tap)])
    const encoder = new Mp3Encoder(1, samplesPerSecond, kilobitsPerSecond)
    const parts: Uint8Array<ArrayBuffer>[] = []
    const keep = (part: Uint8Array) => parts.push(Uint8Array.from(part))

    // As it comes, so that even a long recording is ready at once.
    const listener = new AudioWorkletNode(context, 'microphone-tap')
    listener.port.onmessage = ({ data }: MessageEvent<Float32Array>) =>
      keep(encoder.encodeBuffer(Int16Array.from(data, (sample) => Math.max(-1, Math.min(sample, 1)) * 0x7fff)))
    context.createMediaStreamSource(microphone).connect(listener).connect(context.destination)

    return {
      stop() {
        end()
        keep(encoder.flush())
        return new File(parts, 'voice.mp3', { type: 'audio/mpeg' })
      }
    }
  } catch {
    end()
    return undefined
  }
}
