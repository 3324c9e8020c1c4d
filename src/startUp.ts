import { watch } from 'vue'
import { setNewMsg } from './core/badges'
import { confirm } from './core/feedback'
import { followKeyboard } from './core/keyboard'
import { openPage } from './core/navigation'
import { clientId, platform } from './core/requests'
import { isExternalUnit, isLogin } from './core/session'
import { followMidnight } from './core/today'
import { checkUpdate } from './core/updates'
import { masked } from './core/waiting'
import { followForeground, lockOrientation, onLaunchAddress, runOn } from './platform/app'
import { getDeviceId, isApp, switchPlatform } from './platform/device'
import {
  bringPagesBack,
  currentTab,
  dropPagesAside,
  fetchPage,
  inForeground,
  learnAllPages,
  pagesAside,
  parseAddress,
  startOver,
  switchTab,
  topPage
} from './platform/pages'
import { sleep } from './platform/sleep'
import { isPhoneFull } from './platform/storage'
import { followGrounds } from './platform/systemBars'

/** The pages that others may open from outside. They show figures and do nothing. */
const linkedPages = [
  '/pages/index/workList/BI/dailyOperation/dailyOperationIndex',
  '/pages/index/workList/BI/dailyOperation/offLinedailyOperationIndex',
  '/pages/index/workList/BI/importantVisitorAnalyse/importantVisitorAnalyse'
] as const

/** Somebody is signed in and has their tabs before them. */
const isInside = () => isLogin() && currentTab.value !== undefined

let forget = () => {}

/** Follows a link as soon as it may be. Of several that wait, the last is followed. */
async function followWhen(isTime: () => boolean, follow: () => void) {
  // The session may have ended long ago, which only the back end knows. That it doesn't answer is seen on the page.
  if (isTime()) await masked(Promise.race([setNewMsg(), sleep(5000)]))
  forget()
  if (isTime()) follow()
  else forget = watch(isTime, follow, { once: true })
}

/** Follows an address such as "vexmoral://page=dailyOperationIndex", by which a web page opens the app. */
function followAppLink(address: string) {
  const key = address.split('://page=')[1]
  if (!key) return
  const page = linkedPages.find((path) => path.endsWith(`/${key}`))
  if (page) return void followWhen(isInside, () => openPage(page))
  // That closes what lies over the tabs, be it a form or a trip that is being recorded.
  const isAtRest = () => isInside() && Boolean(topPage.value?.isTab) && !topPage.value?.layers.size
  void followWhen(isAtRest, () => switchTab('/pages/work/workIndex'))
}

/** Whoever was sent a link to figures gets there, if need be after signing in. */
export function followSharedLink(address: string) {
  const { path, query } = parseAddress(address)
  const page = linkedPages.find((linked) => linked === `/${path}`)
  if (!page) return
  fetchPage(page)
  void followWhen(isInside, () => openPage(page, { dateParam: query.dateParam }))
}

/** Whoever signs in again after their session has ended finds there what they were at, until they want it no more. */
async function offerPagesAside() {
  while (isLogin() && pagesAside.length) {
    const goesOn = await confirm({ content: '是否继续登录过期前的操作？', confirmText: '继续', cancelText: '不用了' })
    if (goesOn) bringPagesBack()
    else if (goesOn === false) dropPagesAside()
  }
}

/** Documents that were opened lie on the phone until the app starts anew, which loading this sees to, or the session ends. */
async function followDocuments() {
  if (!isApp()) return
  const { takeAllBack } = await import('./platform/phoneFiles')
  watch(isLogin, (signedIn) => signedIn || takeAllBack())
}

/** Somebody has signed in, here or in another window of the browser. */
async function enter() {
  await masked(learnAllPages())
  startOver(isExternalUnit.value ? '/pages/work/workIndex' : '/pages/massage/messageindex')
  void setNewMsg()
  await offerPagesAside()
}

/** Each time the app comes to the foreground. */
async function onShow() {
  platform.value = switchPlatform()
  if (isLogin()) void setNewMsg()
  clientId.value ??= await getDeviceId()
}

const tellThatPhoneIsFull = () =>
  confirm({ content: '手机存储空间已满，新填写的内容在应用关闭后会丢失。请尽快提交，并清理手机空间。', showCancel: false })

export function startUp() {
  void lockOrientation('portrait')
  followForeground()
  followGrounds()
  followMidnight()
  followKeyboard()
  onLaunchAddress((address) => setTimeout(followAppLink, 10, address))
  void checkUpdate()
  watch(
    () => isLogin() && !isInside(),
    (enters) => enters && enter(),
    { immediate: true }
  )
  watch(isLogin, (signedIn) => signedIn && runOn(), { immediate: true })
  void followDocuments()
  watch(isPhoneFull, (full) => full && tellThatPhoneIsFull(), { immediate: true })
  watch(inForeground, (shown) => shown && void onShow(), { immediate: true })
}
