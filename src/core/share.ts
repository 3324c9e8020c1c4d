import { shareLink, type SharedLink } from '@/platform/share'
import { toast } from './feedback'
import { usePage } from './page'

/** Lets the user share a link with a friend, or with all of them. */
export function useShare() {
  const { askChoice } = usePage()

  return async (link: SharedLink) => {
    if ((await askChoice(['微信好友', '朋友圈'])) && !(await shareLink(link))) toast('当前设备不支持分享')
  }
}
