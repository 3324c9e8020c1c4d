import { ref } from 'vue'
import { createGlobalState } from '@vueuse/core'
import type { PageRequest } from '@/core/paging'
import { askWhile } from '@/core/polling'
import { getResult, myRequest } from '@/core/requests'
import { isLogin, personalStoredRef } from '@/core/session'

/** How often the user has arranged the channels since the app was started: the news tab begins anew each time. */
export const timesArranged = ref(0)

export async function getChannels(path: 'api/app/study/studyApi/getUserChannel' | 'api/app/study/studyApi/chapterTypeList') {
  const reply = await getResult(path)
  return reply && { data: reply.data?.map(({ id, name = '' }) => ({ id, name })) }
}

export const getChapters = (chapterTypeId: string, page: PageRequest, secondLevelTypeId = '') =>
  getResult('api/app/study/studyApi/list', { chapterTypeId, secondLevelTypeId, ...page })

interface Reading {
  chapterId: string
  time?: number
}

/** They wait on the phone where there is no connection. */
const readings = personalStoredRef<readonly Reading[]>('readings', [])

createGlobalState(() =>
  askWhile(
    () => isLogin() && readings.value.length > 0,
    async (options) => {
      const [first] = readings.value
      const reply = await myRequest('GET', 'api/app/study/studyApi/read', first, options)
      if (reply.error && (reply.lost || reply.reported)) return 20_000
      readings.value = readings.value.filter((reading) => reading !== first)
      return 0
    }
  )
)()

/** Tells that the video of an article was started or paused in a list, or for how many seconds the article was read. */
export function reportRead(chapterId: string, time?: number) {
  readings.value = [...readings.value, { chapterId, time }]
}
