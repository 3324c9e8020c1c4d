import { resumeUploads, sentAddress } from '@/core/keptFiles'
import { openLayer } from '@/platform/pages'
import UploadDialog from './UploadDialog.vue'

/**
 * What a record can have of these files. Whoever sends it sees how those get on that are still on the phone, and may go
 * without them; nothing when they think better of it.
 */
export async function awaitFiles(files: readonly string[]): Promise<string[] | undefined> {
  if (!files.every(sentAddress)) {
    resumeUploads(files)
    if (!(await openLayer(UploadDialog, { files }))) return undefined
  }
  return files.flatMap((file) => sentAddress(file) ?? [])
}
