import { isApp, isIphoneApp } from './device'
import { openHandedFile } from './native'

export function offerDownload(file: Blob, fileName: string) {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = fileName
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 10_000)
}

/**
 * Shows a document in the phone's viewer, and hands a package to its installer. A browser puts either among the
 * downloads. Answers whether it could.
 */
export async function showDocument(file: Blob, fileName: string): Promise<boolean> {
  if (!isApp()) {
    offerDownload(file, fileName)
    return true
  }
  const { handOver } = await import('./phoneFiles')
  // The iPhone's viewer is handed a path, on which Chinese letters may get lost.
  const name = isIphoneApp() ? fileName.replace(/^.*(?=\.)/, 'document') : fileName
  return handOver(file, name).then(
    ({ uri }) => openHandedFile(uri),
    () => false
  )
}
