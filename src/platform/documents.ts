import { isApp } from './device'
import { downloadFile } from './http'

export function offerDownload(file: Blob, fileName: string) {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = fileName
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 10_000)
}

/** Fetches a document and shows it in the phone's viewer; a browser puts it among the downloads. Answers whether it could. */
export async function openDocument(url: string, fileName: string, timeout: number): Promise<boolean> {
  if (isApp()) {
    const { FileViewer } = await import('@capacitor/file-viewer')
    return FileViewer.openDocumentFromUrl({ url }).then(
      () => true,
      () => false
    )
  }
  const file = await downloadFile(url, timeout)
  if (file) offerDownload(file, fileName)
  return Boolean(file)
}
