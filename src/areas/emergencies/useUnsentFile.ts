import { shallowRef } from 'vue'
import { personalStoredRef, userId } from '@/core/session'
import { deleteFile, readFile, writeFile } from '@/platform/files'
import type { Course } from '@/shared/emergencies/untilHeard'

type Kind = 'VIDEO' | 'VOICE'

/** How far a report has got that isn't known to be out */
interface Unsent extends Course {
  /** Where its file lies. What has been uploaded needn't be so again. */
  url?: string
}

const nameOf = (eventType: Kind, typeId: string) => `report.${eventType}.${typeId}`

export const unsentReport = (eventType: Kind, typeId: string) => personalStoredRef<Unsent>(nameOf(eventType, typeId), {})

/**
 * What was taken for a report of one kind of emergency. It stays on the phone, for its user alone, until it has got out or
 * something else takes its place.
 */
export function useUnsentFile(eventType: Kind, typeId: string) {
  const name = `${nameOf(eventType, typeId)}.${userId.value}`
  const report = unsentReport(eventType, typeId)
  const file = shallowRef<File>()
  void readFile(name).then((kept) => (file.value ??= kept))

  function keep(taken?: File) {
    file.value = taken
    report.value = {}
    void (taken ? writeFile(name, taken) : deleteFile(name))
  }
  return { file, report, keep }
}
