interface Detector {
  detect(source: HTMLVideoElement): Promise<{ rawValue: string }[]>
}

const { BarcodeDetector } = window as unknown as { BarcodeDetector?: new () => Detector }

/** Whether the phone can read QR and bar codes. */
export const canScan = () => Boolean(BarcodeDetector)

/** Shows the camera in the element until a code is seen. Answers nothing without a camera, or once it is stopped. */
export async function watchForCode(video: HTMLVideoElement, stopped: AbortSignal): Promise<string | undefined> {
  if (!BarcodeDetector) return undefined
  let camera: MediaStream | undefined
  try {
    camera = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } })
    video.srcObject = camera
    await video.play()
    const detector = new BarcodeDetector()
    while (!stopped.aborted) {
      const [code] = await detector.detect(video)
      if (code) return code.rawValue
      await new Promise((resolve) => setTimeout(resolve, 100))
    }
  } catch {
    // No camera, or none allowed.
  } finally {
    camera?.getTracks().forEach((track) => track.stop())
  }
  return undefined
}
