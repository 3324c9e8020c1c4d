export interface SeenFaces {
  faceCount: number
  /** The picture, a JPEG as Base64 text. */
  imageDataBase64: string
}

type Detector = new () => { detect(picture: OffscreenCanvas): Promise<unknown[]> }

/** Where the phone can't find faces itself, each picture may show one: whoever recognises it will tell. */
async function countFaces(picture: OffscreenCanvas): Promise<number> {
  const { FaceDetector } = window as unknown as { FaceDetector?: Detector }
  if (!FaceDetector) return 1
  return new FaceDetector().detect(picture).then(
    (faces) => faces.length,
    () => 1
  )
}

async function textOf(picture: OffscreenCanvas): Promise<string> {
  const bytes = new Uint8Array(await (await picture.convertToBlob({ type: 'image/jpeg' })).arrayBuffer())
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))
}

/** Shows the front camera in the element and tells each second what it sees. Answers false when there is no camera. */
export async function watchFaces(
  video: HTMLVideoElement,
  stopped: AbortSignal,
  tell: (seen: SeenFaces) => void
): Promise<boolean> {
  let camera: MediaStream | undefined
  try {
    camera = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'user' } })
    video.srcObject = camera
    await video.play()
    while (!stopped.aborted) {
      const picture = new OffscreenCanvas(video.videoWidth, video.videoHeight)
      picture.getContext('2d')!.drawImage(video, 0, 0)
      const seen = { faceCount: await countFaces(picture), imageDataBase64: await textOf(picture) }
      if (!stopped.aborted) tell(seen)
      await new Promise((resolve) => setTimeout(resolve, 1000))
    }
    return true
  } catch {
    return false
  } finally {
    camera?.getTracks().forEach((track) => track.stop())
  }
}
