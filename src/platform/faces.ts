export interface SeenFaces {
  faceCount: number
  /** The picture, a JPEG as Base64 text. */
  imageDataBase64: string
}

interface Detector {
  detect(picture: OffscreenCanvas): Promise<unknown[]>
}

async function textOf(picture: OffscreenCanvas): Promise<string> {
  const bytes = new Uint8Array(await (await picture.convertToBlob({ type: 'image/jpeg' })).arrayBuffer())
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))
}

/**
 * Shows the front camera in the element and tells each second what it sees, until that is stopped. Answers what is
 * missing: a phone may not know how to find faces, or not be allowed to use its camera.
 */
export async function watchFaces(
  video: HTMLVideoElement,
  stopped: AbortSignal,
  tell: (seen: SeenFaces) => void
): Promise<'detector' | 'camera' | undefined> {
  const { FaceDetector } = window as unknown as { FaceDetector?: new () => Detector }
  if (!FaceDetector) return 'detector'
  const detector = new FaceDetector()
  let camera: MediaStream | undefined
  try {
    camera = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'user' } })
    video.srcObject = camera
    await video.play()
    while (!stopped.aborted) {
      const picture = new OffscreenCanvas(video.videoWidth, video.videoHeight)
      picture.getContext('2d')!.drawImage(video, 0, 0)
      const faces = await detector.detect(picture).catch(() => [])
      const seen = { faceCount: faces.length, imageDataBase64: await textOf(picture) }
      if (!stopped.aborted) tell(seen)
      await new Promise((resolve) => setTimeout(resolve, 1000))
    }
    return undefined
  } catch {
    return 'camera'
  } finally {
    camera?.getTracks().forEach((track) => track.stop())
  }
}
