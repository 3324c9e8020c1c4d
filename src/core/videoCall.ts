import { placeVideoCall, type CallMember } from '@/platform/native'
import { toast } from './feedback'
import { userId, userName } from './session'

/** Calls everybody on the list but the user, who is told of another way where there are no such calls. */
export async function videoCall(userList: CallMember[], otherWay: string) {
  if (!userId.value) return toast('请重新登录')
  const called = await placeVideoCall({
    fromId: userId.value,
    fromName: userName.value ?? '',
    userList: userList.filter((member) => member.userId !== userId.value)
  })
  if (!called) toast(`视频通话暂不可用，${otherWay}`)
}
