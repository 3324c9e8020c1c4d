import { FileTransfer, type FileTransferError } from '@capacitor/file-transfer'
import { parsed, type FileUpload, type HttpReply } from './http'
import { handOver } from './phoneFiles'

/** Up to Android 10 the user is asked for the phone's storage, and has refused. */
const refusal = 'OS-PLUG-FLTR-0006'
const refused = { error: true, msg: '没有存储权限，无法上传，请在系统设置中允许' }

function replyOf(failure: unknown): HttpReply {
  const { code, httpStatus, body = '' } = (failure as { data?: Partial<FileTransferError> }).data ?? {}
  if (code === refusal) return { status: 200, headers: {}, body: refused }
  if (httpStatus) return { status: httpStatus, headers: {}, body: parsed(body) }
  throw failure
}

/** The phone itself sends the file, as the form field "file". Once that has begun, it goes on to its end. */
export async function sendFromPhone(upload: FileUpload, end: AbortSignal): Promise<HttpReply> {
  const { file, fileName, headers, timeout, onProgress } = upload
  // The phone doesn't find every name again, such as one in Chinese or with a blank.
  const extension = /\.\w+$/.exec(fileName)?.[0] ?? ''
  const { uri, takeBack } = await handOver(file, `file${extension}`, { signal: end, onProgress: () => onProgress?.(0) })
  // The fragment isn't sent. It tells apart the progress of several files on their way to the same address.
  const url = `${upload.url}#${crypto.randomUUID()}`
  const progress = await FileTransfer.addListener('progress', ({ url: destination, bytes, contentLength }) => {
    if (destination === url) onProgress?.(contentLength ? bytes / contentLength : 0)
  })
  try {
    const { responseCode, response = '' } = await FileTransfer.uploadFile({
      url,
      path: uri,
      headers,
      mimeType: file.type,
      progress: true,
      connectTimeout: timeout,
      readTimeout: timeout
    })
    return { status: Number(responseCode), headers: {}, body: parsed(response) }
  } catch (failure) {
    return replyOf(failure)
  } finally {
    void progress.remove()
    void takeBack()
  }
}
