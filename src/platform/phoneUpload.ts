import { FileTransfer, type FileTransferError } from '@capacitor/file-transfer'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { parsed, type FileUpload, type HttpOutcome } from './http'

const directory = Directory.Cache

/** The page hands files over in parts: a video as a whole would fill the phone's memory. */
const partSize = 2 ** 20

function readPart(part: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve((reader.result as string).replace(/^.*,/, ''))
    reader.onerror = () => reject(new Error(reader.error?.message))
    reader.readAsDataURL(part)
  })
}

async function copyToPhone(file: Blob, path: string, signal?: AbortSignal): Promise<string> {
  await Filesystem.writeFile({ path, directory, data: '', recursive: true })
  for (let start = 0; start < file.size && !signal?.aborted; start += partSize) {
    await Filesystem.appendFile({ path, directory, data: await readPart(file.slice(start, start + partSize)) })
  }
  return (await Filesystem.getUri({ path, directory })).uri
}

/** The phone itself sends the file, as the form field "file". Once that has begun, it can't be called back. */
export async function uploadFromPhone(upload: FileUpload): Promise<HttpOutcome> {
  const { url, file, fileName, headers, timeout, onProgress, signal } = upload
  const folder = `uploads/${crypto.randomUUID()}`
  const progress = await FileTransfer.addListener('progress', ({ bytes, contentLength }) =>
    onProgress?.(contentLength ? bytes / contentLength : 0)
  )
  try {
    const path = await copyToPhone(file, `${folder}/${fileName}`, signal)
    if (signal?.aborted) return { failure: 'other' }
    const { responseCode, response = '' } = await FileTransfer.uploadFile({
      url: new URL(url, location.href).href,
      path,
      headers,
      mimeType: file.type,
      progress: true,
      connectTimeout: timeout,
      readTimeout: timeout
    })
    return { reply: { status: Number(responseCode), headers: {}, body: parsed(response) } }
  } catch (error) {
    const { httpStatus, body = '' } = (error as { data?: Partial<FileTransferError> }).data ?? {}
    return httpStatus ? { reply: { status: httpStatus, headers: {}, body: parsed(body) } } : { failure: 'offline' }
  } finally {
    void progress.remove()
    void Filesystem.rmdir({ path: folder, directory, recursive: true }).catch(() => {})
  }
}
