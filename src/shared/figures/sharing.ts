import { until } from '@vueuse/core'
import type { Action } from '@/components/action'
import { dayText, getDate, readDate } from '@/core/dates'
import { updates, webAddress } from '@/core/environment'
import { usePageQuery, type Pages } from '@/core/navigation'
import { usePage } from '@/core/page'
import { share } from '@/core/share'
import { masked } from '@/core/waiting'
import { openInstalledApp } from '@/platform/app'
import { ios, switchPlatform } from '@/platform/device'
import { inForeground } from '@/platform/pages'

/** The day in a link. Chat apps take what is written after a link for a part of it. */
function dayOf(text: string): string {
  const day = text.slice(0, 10)
  return dayText(readDate(day)) === day ? day : getDate()
}

/** Lets figures be sent to somebody, and whoever opens them from there in a browser go on in the app. */
export function useSharing(title: string, path: keyof Pages, day: () => string) {
  const { confirm } = usePage()
  const { dateParam } = usePageQuery<'pages/index/workList/BI/dailyOperation/dailyOperationIndex'>()
  const sharedDay = dateParam === undefined ? undefined : dayOf(dateParam)

  const shareDay = () => share({ url: `${webAddress}#/${path}?dateParam=${day()}`, title, summary: day() + title })

  async function openApp() {
    if (/MicroMessenger/i.test(navigator.userAgent)) {
      await confirm({ content: '请用外部浏览器打开！', showCancel: false })
      return
    }
    openInstalledApp(path.split('/').at(-1)!)
    // The browser is in sight no more when there is an app.
    const stays = await masked(until(inForeground).toBe(false, { timeout: 2000 }))
    if (!stays || !(await confirm('暂未检测到客户端，是否下载？'))) return
    window.open(switchPlatform() === ios ? updates.appStorePage : `${updates.server}fileUpdate/poster/1`)
  }

  const action: Action = sharedDay ? { text: '打开APP查看', press: openApp } : { text: '分享', press: shareDay }
  return { sharedDay, action }
}
