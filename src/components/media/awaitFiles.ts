import { resumeUploads, sentAddress } from '@/core/keptFiles'
import { openLayer } from '@/platform/pages'
import UploadDialog from './UploadDialog.vue'

/**
 * Waits until the files are uploaded, with their progress in a dialog, and answers their addresses for a record. The user may
 * go on without those that are missing, or cancel: then it answers nothing.
 */
export async function awaitFiles(files: readonly string[]): Promise<string[] | undefined> {
  if (!files.every(sentAddress)) {
    resumeUploads(files)
    if (!(await openLayer(UploadDialog, { files }))) return undefined
  }
  return files.flatMap((file) => sentAddress(file) ?? [])
}
