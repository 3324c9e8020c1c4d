import { toast } from '@/core/feedback'
import { openLazyLayer } from '@/core/newerApp'
import { showDocument } from '@/platform/documents'

/** Fetches a document or package under a dialog that can be left, and opens it. */
export async function openFile(url: string, fileName: string, failure = '打开失败，请稍后再试！') {
  const outcome = await openLazyLayer<{ file?: Blob }>(() => import('./DownloadDialog.vue'), { url })
  if (!outcome) return
  const shown = outcome.file && (await showDocument(outcome.file, fileName))
  if (!shown) toast(failure)
}
