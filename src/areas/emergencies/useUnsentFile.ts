import { shallowRef } from 'vue'
import { userId } from '@/core/session'
import { deleteFile, readFile, writeFile } from '@/platform/files'

/**
 * What was taken for a report of one kind of emergency. It stays on the phone, for its user alone, until it has got out or
 * something else takes its place.
 */
export function useUnsentFile(eventType: 'VIDEO' | 'VOICE', typeId: string) {
  const name = `report.${eventType}.${typeId}.${userId.value}`
  const file = shallowRef<File>()
  void readFile(name).then((kept) => (file.value ??= kept))

  function keep(taken?: File) {
    file.value = taken
    void (taken ? writeFile(name, taken) : deleteFile(name))
  }
  return { file, keep }
}
