import type { Transfer } from '@/platform/http'
import { postFile } from '@/platform/transfers'
import { getDomain, timeouts } from './environment'
import { envelopeOf, transportTexts, type FailedReply } from './requests'
import { token } from './session'

/**
 * Sends one file. What it answers lies beside the fields of the envelope, not in its data. The user isn't told of a
 * failure: where one of many files fails, that is for the caller to put into words.
 */
export async function sendFile<Answer extends object>(
  path: string,
  file: File,
  transfer?: Transfer
): Promise<({ error?: false } & Answer) | FailedReply> {
  const sentToken = token.value
  const outcome = await postFile({
    url: getDomain() + path,
    file,
    fileName: file.name,
    headers: { Authorization: sentToken ?? '' },
    patience: timeouts.upload,
    ...transfer
  })
  if ('failure' in outcome) return { error: true, msg: transportTexts[outcome.failure], lost: true }
  if (outcome.reply.status === 413) {
    return { error: true, msg: file.type.startsWith('video/') ? '视频过大！' : '图片过大！', detail: outcome.reply }
  }
  return envelopeOf(outcome.reply, sentToken)
}

/** Gives a file to the back end, which answers the address that records can have. The user isn't told of a failure. */
export const uploadFile = (file: File, transfer?: Transfer) =>
  sendFile<{ url?: string; msg?: string }>('api/app/facilities/commonApi/common/upload', file, transfer)
