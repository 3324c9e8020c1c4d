import { openSettings } from '@/platform/native'
import { confirm, toast } from './feedback'

/** Says what the user doesn't allow the app, and leads to where they can. */
export async function askToAllow(what: string, content = `请允许使用${what}`) {
  const agreed = await confirm({ title: '温馨提示', content, confirmText: '去设置' })
  if (agreed && !(await openSettings('app'))) toast(`请在浏览器的网站设置中允许${what}`)
}
