import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import reader from 'zxing-wasm/reader/zxing_reader.wasm?url'
import { sleep } from './sleep'

// Many phones can't read codes by themselves, and the library would fetch this part from elsewhere.
prepareZXingModule({ overrides: { locateFile: () => reader } })

async function codeIn(video: HTMLVideoElement): Promise<string | undefined> {
  const frame = new OffscreenCanvas(video.videoWidth, video.videoHeight).getContext('2d')!
  frame.drawImage(video, 0, 0)
  const picture = frame.getImageData(0, 0, video.videoWidth, video.videoHeight)
  const [code] = await readBarcodes(picture, { maxNumberOfSymbols: 1 })
  return code?.text
}

/**
 * Shows the camera in the element until a QR or bar code is seen. Answers nothing without a camera, or once it is
 * stopped.
 */
export async function watchForCode(video: HTMLVideoElement, stopped: AbortSignal): Promise<string | undefined> {
  let camera: MediaStream | undefined
  try {
    camera = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } })
    video.srcObject = camera
    await video.play()
    while (!stopped.aborted) {
      const code = await codeIn(video)
      if (code) return code
      await sleep(100)
    }
  } catch {
    // No camera, or none allowed.
  } finally {
    camera?.getTracks().forEach((track) => track.stop())
  }
  return undefined
}
