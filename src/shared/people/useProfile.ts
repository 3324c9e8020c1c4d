import { useAnswer } from '@/core/answer'
import { getResult } from '@/core/requests'

/** The signed-in user's own record. Of the password in it stays only whether there is one. */
export const useProfile = () =>
  useAnswer(async () => {
    const record = (await getResult('api/app/user/get'))?.data
    if (!record) return undefined
    const { password, ...profile } = record
    return { data: { ...profile, hasPassword: password !== undefined } }
  })
