/*
 * Signs the user in at a post or on an errand: it finds the position, adds day and time, and posts
 * the record. Along with the post goes a lookup that can tell from the back end's own records
 * whether this sign-in is there.
 */
import { dayText, timeText } from '@/core/dates'
import { timeouts } from '@/core/environment'
import { masked } from '@/core/feedback'
import { locateWithAddress } from '@/core/geocode'
import { usePage } from '@/core/page'
import { firstPage } from '@/core/paging'
import { getResult, postResult } from '@/core/requests'
import type { SignDetails } from './api'

/** Whether the user is where they want to be, or the photos are in a record already. */
async function findSignIn(details: SignDetails) {
  const options = { quiet: true, timeout: timeouts.whileStanding }
  if (details.signType === 'GOOUT') {
    const outings = await getResult('api/app/work/signLogApi/signLogList', { ...firstPage, type: 'OTHER' }, options)
    const records = outings?.data?.flatMap(({ children = [] }) => children) ?? []
    // An errand is recognised by its photos: a list of a and b joins to `a,b`, the form in which
    // `image` was sent. Only the first page of outings is searched.
    return records.some(({ imageList }) => imageList?.join() === details.image) ? {} : undefined
  }
  const last = await getResult('api/app/work/signLogApi/getLastSignLog', {}, options)
  // Once the last post has been left there is no data, so this is false, which is what a departure
  // expects. A request without an answer proves neither.
  const isThere = last?.data?.scenicPostId === details.scenicPostId
  return last && isThere === (details.signType === 'ARRIVEPOST') ? {} : undefined
}

async function save(details: SignDetails): Promise<boolean> {
  const place = await locateWithAddress()
  if (!place) return false
  // Taken once the position is known, and only once, so that day and time can't fall on different
  // sides of midnight.
  const now = new Date()
  const log = { ...details, ...place, day: dayText(now), time: timeText(now) }
  const lookUp = () => findSignIn(details)
  return Boolean(await postResult('api/app/work/signLogApi/savePostSignLog', log, { lookUp, timeout: timeouts.whileStanding }))
}

/** Signs in here and now. Answers whether that was saved; either way the user has been told. */
export function useSignIn() {
  const { toastSuccess } = usePage()
  return async function signIn(details: SignDetails): Promise<boolean> {
    const saved = await masked(save(details))
    if (saved) toastSuccess('签到成功', 2000, 0, false)
    return saved
  }
}
