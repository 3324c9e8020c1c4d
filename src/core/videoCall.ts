import { placeVideoCall, type CallMember } from '@/platform/native'
import { toast } from './feedback'
import { userId, userName } from './session'

/** Calls everybody on the list but the user. */
export async function videoCall(userList: CallMember[]) {
  if (!userId.value) return toast('请重新登录')
  const called = await placeVideoCall({
    fromId: userId.value,
    fromName: userName.value ?? '',
    userList: userList.filter((member) => member.userId !== userId.value)
  })
  if (!called) toast('当前设备不支持视频通话')
}
