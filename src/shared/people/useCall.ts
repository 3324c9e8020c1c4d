import type { Answer } from '@/core/answer'
import { toast } from '@/core/feedback'
import { postOnce } from '@/core/once'
import type { Received } from '@/core/operations'
import { usePage } from '@/core/page'
import { waitedFor } from '@/core/waiting'
import { dial } from '@/platform/phone'
import type { ContactProfile } from './profile'

/** Phones a colleague, or asks them to allow it. A number that is known needs no connection. */
export function useCall(profile: Answer<Received<ContactProfile>>) {
  const { confirm } = usePage()

  async function askForPermission(targetUserId: string) {
    if (!(await confirm('没有与该用户的通话权限，是否申请？'))) return
    const reply = await postOnce('api/app/user/contactsApi/applyUserAuthority', { targetUserId })
    if (reply) toast(reply.msg || '申请已发送')
  }

  return async () => {
    // They may have allowed it a moment ago.
    if (!profile.answer?.isPhone && !(await waitedFor(profile.load()))) return
    if (!profile.answer || profile.failed) return
    const { id, isPhone, phoneNumber } = profile.answer
    if (!isPhone) return askForPermission(id)
    if (!phoneNumber) return toast('未找到该用户电话号码，请联系管理员！')
    if (await confirm(`是否拨打电话：${phoneNumber}`)) dial(phoneNumber)
  }
}
