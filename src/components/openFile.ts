import { defineAsyncComponent } from 'vue'
import { toast } from '@/core/feedback'
import { showDocument } from '@/platform/documents'
import { openLayer } from '@/platform/pages'

const DownloadDialog = defineAsyncComponent(() => import('./DownloadDialog.vue'))

/** Fetches a document or package under a dialog that can be left, and opens it. */
export async function openFile(url: string, fileName: string, failure = '打开失败，请稍后再试！') {
  const outcome = await openLayer<{ file?: Blob }>(DownloadDialog, { url })
  if (!outcome) return
  const shown = outcome.file && (await showDocument(outcome.file, fileName))
  if (!shown) toast(failure)
}
