import { tf, TinyFaceDetector } from '@vladmandic/face-api'
import manifest from '@vladmandic/face-api/model/tiny_face_detector_model-weights_manifest.json'
import weights from '@vladmandic/face-api/model/tiny_face_detector_model.bin?url&inline'
import { sleep } from './sleep'

export interface SeenFaces {
  faceCount: number
  /** The picture, a JPEG as Base64 text. */
  imageDataBase64: string
}

const base64Of = (address: string) => address.slice(address.indexOf(',') + 1)

/** Its types leave that out. */
const { setBackend } = tf as typeof tf & { setBackend: (name: string) => Promise<boolean> }

/** No phone's web view finds faces by itself. */
async function createDetector() {
  await setBackend('cpu')
  const bytes = Uint8Array.from(atob(base64Of(weights)), (byte) => byte.charCodeAt(0))
  const detector = new TinyFaceDetector()
  detector.loadFromWeightMap(tf.io.decodeWeights(bytes.buffer, manifest[0]!.weights as tf.io.WeightsManifestEntry[]))
  return detector
}

/**
 * Shows the front camera in the element and tells each second what it sees, until that is stopped. Answers false without a
 * camera.
 */
export async function watchFaces(video: HTMLVideoElement, stopped: AbortSignal, tell: (seen: SeenFaces) => void) {
  let camera: MediaStream | undefined
  try {
    camera = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'user' } })
    video.srcObject = camera
    await video.play()
    const detector = await createDetector()
    const picture = document.createElement('canvas')
    while (!stopped.aborted) {
      picture.width = video.videoWidth
      picture.height = video.videoHeight
      picture.getContext('2d')!.drawImage(video, 0, 0)
      const faces = await detector.locateFaces(picture, { inputSize: 128 })
      if (!stopped.aborted) tell({ faceCount: faces.length, imageDataBase64: base64Of(picture.toDataURL('image/jpeg')) })
      await sleep(1000)
    }
    return true
  } catch {
    return false
  } finally {
    camera?.getTracks().forEach((track) => track.stop())
  }
}
