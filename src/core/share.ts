import { shareToWeChat, type SharedLink } from '@/platform/native'
import { toast } from './feedback'
import { usePage } from './page'

const places = { 微信好友: 'chat', 朋友圈: 'moments' } as const

/** Lets the user share a link with a friend, or with all of them. */
export function useShare() {
  const { askChoice } = usePage()

  return async (link: SharedLink) => {
    const place = await askChoice(Object.keys(places) as (keyof typeof places)[])
    if (place && !(await shareToWeChat(link, places[place]))) toast('当前设备不支持分享')
  }
}
