import { usePage } from '@/core/page'
import { getResult } from '@/core/requests'

/** Lets the user pick people to write to: one, or several for a new group. */
export function useStartChat() {
  const { openPage } = usePage()

  return async () => {
    const reply = await getResult('api/app/user/get', {}, { masked: true })
    if (!reply?.data) return
    const { id, name, avatar, mainPostName: postName } = reply.data
    openPage('/pages/pageCommon/addUser/addUser', { typeId: 'addGroup', userList: [{ id, name, avatar, postName }] })
  }
}
