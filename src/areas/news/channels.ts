import { ref } from 'vue'
import type { PageRequest } from '@/core/paging'
import { getResult } from '@/core/requests'

/** How often the user has arranged the channels since the app was started: the news tab begins anew each time. */
export const timesArranged = ref(0)

export async function getChannels(path: 'api/app/study/studyApi/getUserChannel' | 'api/app/study/studyApi/chapterTypeList') {
  const reply = await getResult(path)
  return reply && { data: reply.data?.map(({ id, name = '' }) => ({ id, name })) }
}

export const getChapters = (chapterTypeId: string, page: PageRequest, secondLevelTypeId = '') =>
  getResult('api/app/study/studyApi/list', { chapterTypeId, secondLevelTypeId, ...page })
