/*
 * Turns one spoken Chinese phrase into text, through a plugin in the Android app and through the
 * browser's own recognition elsewhere. What either recognizer reports as an error comes back as a
 * `failure` value, not as a rejection. Both ways limit the listening with a timer, cleared once it
 * is over.
 */
import { isAndroidApp } from './device'

interface Recognition {
  lang: string
  onresult: (event: { results: ArrayLike<ArrayLike<{ transcript: string }>> }) => void
  onerror: (event: { error: string }) => void
  onend: () => void
  start(): void
  abort(): void
}

type Recognizer = new () => Recognition

/** What was said, or why nothing was understood; `missing` where the phone or browser can't listen at all. */
type Heard = { text: string } | { failure: string; missing?: boolean }

/** Pages in an Android app can't listen by themselves. */
async function hearOnAndroid(timeout: number): Promise<Heard> {
  const { SpeechRecognition } = await import('@capgo/capacitor-speech-recognition')
  if (!(await SpeechRecognition.available()).available) return { failure: 'missing', missing: true }
  // Asked only after the check above, so that nobody is bothered for permission where nothing can
  // listen.
  const { speechRecognition: permission } = await SpeechRecognition.requestPermissions()
  if (permission !== 'granted') return { failure: 'not-allowed' }
  const limit = setTimeout(() => void SpeechRecognition.stop(), timeout)
  return SpeechRecognition.start({ language: 'zh-CN', maxResults: 1 })
    .then(
      ({ matches }) => (matches?.[0] ? { text: matches[0] } : { failure: 'no-speech' }),
      (error: Error) => ({ failure: error.message })
    )
    .finally(() => clearTimeout(limit))
}

/** Listens until a phrase has been said. */
export function hear(timeout: number): Promise<Heard> {
  if (isAndroidApp()) return hearOnAndroid(timeout)
  const { SpeechRecognition, webkitSpeechRecognition } = window as unknown as Record<string, Recognizer | undefined>
  const Recognizer = SpeechRecognition ?? webkitSpeechRecognition
  if (!Recognizer) return Promise.resolve({ failure: 'missing', missing: true })

  // Only the first `resolve` counts: `onend` also follows a result or an error, and its
  // "no-speech" then changes nothing.
  return new Promise((resolve) => {
    const recognition = new Recognizer()
    const limit = setTimeout(() => recognition.abort(), timeout)
    recognition.lang = 'zh-CN'
    recognition.onresult = ({ results }) => resolve({ text: results[0]?.[0]?.transcript ?? '' })
    // A refusal by the user, "not-allowed", leaves `missing` false; only "service-not-allowed"
    // counts as being unable to listen.
    recognition.onerror = ({ error }) => resolve({ failure: error, missing: error === 'service-not-allowed' })
    recognition.onend = () => {
      clearTimeout(limit)
      resolve({ failure: 'no-speech' })
    }
    recognition.start()
  })
}
