import { until } from '@vueuse/core'
import { usePositionQuietly } from '@/core/location'
import { myRequest } from '@/core/requests'
import { uploadFile } from '@/core/upload'
import type { SecurityEventType } from '@/shared/emergencies/events'

/** So long a report waits for the phone to find out where it is, in milliseconds. Then it goes without. */
const patience = 3000

/** How every emergency is reported, with a video, a recording or the place alone. */
export function useReport(scenicSpotSecurityTypeId: string) {
  const position = usePositionQuietly()
  const uploaded = new WeakMap<File, string>()

  async function upload(file: File) {
    const reply = await uploadFile(file)
    if (!reply.error && reply.url) uploaded.set(file, reply.url)
    return reply.msg || '上传失败'
  }

  /** Answers in words what went wrong. What has been uploaded by then needn't be so again. */
  async function report(eventType: SecurityEventType, file?: File): Promise<string | undefined> {
    if (file && !uploaded.has(file)) {
      const failure = await upload(file)
      if (!uploaded.has(file)) return failure
    }
    const here = await until(position).toBeTruthy({ timeout: patience })
    const reply = await myRequest('POST', 'api/app/securityManagement/scenicSpotSecurityEventApi/save', {
      latitude: here?.latitude,
      longitude: here?.longitude,
      eventType,
      url: file && uploaded.get(file),
      scenicSpotSecurityTypeId
    })
    // Whose session has just ended gets no words with the refusal.
    return reply.error ? reply.msg || '没有发出' : undefined
  }

  return { position, report }
}
