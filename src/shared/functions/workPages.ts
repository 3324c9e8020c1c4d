import { openPage } from '@/platform/pages'
import { sponsorMap, workPageMap, type WorkPage } from './workPageMap'

/** Opens the page of a work key. Some kinds of approval have none: then nothing opens. */
export function openWorkPage(key = '', query?: object) {
  if (key in workPageMap) openPage(workPageMap[key as WorkPage], query)
}

/** Opens what the user has applied for themselves. */
export function openOwnRecords(key = '') {
  if (key in sponsorMap) openPage(sponsorMap[key as keyof typeof sponsorMap])
}
