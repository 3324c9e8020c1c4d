import { dayText, timeText } from '@/core/dates'
import { masked } from '@/core/feedback'
import { locateWithAddress } from '@/core/geocode'
import { usePage } from '@/core/page'
import { postResult } from '@/core/requests'
import type { SignDetails } from './api'

async function save(details: SignDetails): Promise<boolean> {
  const place = await locateWithAddress()
  if (!place) return false
  const now = new Date()
  const log = { ...details, ...place, day: dayText(now), time: timeText(now) }
  return Boolean(await postResult('api/app/work/signLogApi/savePostSignLog', log))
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
