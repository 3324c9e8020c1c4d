import { ref } from 'vue'
import type { PageRequest } from '@/core/paging'
import { getList, getResult } from '@/core/requests'

/** Grows each time the user rearranges the channels, as the key under which the news tab is drawn anew. */
export const timesArranged = ref(0)

export async function getChannels(path: 'api/app/study/studyApi/getUserChannel' | 'api/app/study/studyApi/chapterTypeList') {
  const reply = await getList(path)
  return reply && { data: reply.data.map(({ id, name = '' }) => ({ id, name })) }
}

export const getChapters = (chapterTypeId: string, page: PageRequest, secondLevelTypeId = '') =>
  getResult('api/app/study/studyApi/list', { chapterTypeId, secondLevelTypeId, ...page })
