import { shareLink, type SharedLink } from '@/platform/share'
import { toast } from './feedback'

/** Lets the user send a link with one of the phone's apps. */
export async function share(link: SharedLink) {
  if (!(await shareLink(link))) toast('暂时无法分享，请截图发送')
}
