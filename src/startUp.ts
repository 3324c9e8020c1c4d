import { watch } from 'vue'
import { setNewMsg } from './core/badges'
import { confirm, toast } from './core/feedback'
import { followKeyboardOptions } from './core/keyboard'
import { clientId, platform } from './core/requests'
import { isLogin } from './core/session'
import { followMidnight } from './core/today'
import { checkUpdate } from './core/updates'
import { followBackKey, followForeground, lockOrientation, onLaunchAddress, runOn } from './platform/app'
import { getDeviceId, switchPlatform } from './platform/device'
import { bringPagesBack, dropPagesAside, inForeground, openPage, pagesAside, switchTab } from './platform/pages'
import { followAlerts } from './shared/emergencies/securityAlerts'
import { followDuty } from './shared/punches/trail'

const deepLinkPages = new Map([
  ['dailyOperationIndex', '/pages/index/workList/BI/dailyOperation/dailyOperationIndex'],
  ['offLinedailyOperationIndex', '/pages/index/workList/BI/dailyOperation/offLinedailyOperationIndex'],
  ['importantVisitorAnalyse', '/pages/index/workList/BI/importantVisitorAnalyse/importantVisitorAnalyse']
])

let forget = () => {}

/** A link waits until somebody has signed in. Of several, the last is followed. */
function whenSignedIn(follow: () => void) {
  forget()
  if (isLogin()) follow()
  else forget = watch(isLogin, follow, { once: true })
}

/** Follows an address such as "vexmoral://page=dailyOperationIndex", by which a web page opens the app. */
function openLinkedPage(address: string) {
  const key = address.split('://page=')[1]
  if (!key) return
  const page = deepLinkPages.get(key)
  if (page) openPage(page)
  else switchTab('/pages/work/workIndex')
}

/** Whoever was sent a link to figures gets there after signing in. Other addresses may be an earlier user's. */
export function keepSharedLink(address: string) {
  if (address.includes('?dateParam=')) whenSignedIn(() => openPage(address))
}

/** Whoever signs in again after their session has ended finds there what they were at. */
async function offerPagesAside() {
  if (!pagesAside.length) return
  const content = '是否继续登录过期前的操作？'
  if (await confirm({ content, confirmText: '继续', cancelText: '不用了' })) bringPagesBack()
  else dropPagesAside()
}

/** Each time the app comes to the foreground. */
async function onShow() {
  platform.value = switchPlatform()
  if (isLogin()) void setNewMsg()
  clientId.value ??= await getDeviceId()
}

/** What waits on the phone, as messages, the tracks of trips and answers in exams, goes on its way once the first page stands. */
function sendWhatWaits() {
  void import('./shared/chat/outbox')
  void import('./areas/vehicles/trips/trip')
  void import('./areas/training/answers')
}

export function startUp() {
  void lockOrientation('portrait')
  followForeground()
  followMidnight()
  followKeyboardOptions()
  followBackKey(() => toast('再按一次退出应用'))
  onLaunchAddress((address) => setTimeout(whenSignedIn, 10, () => openLinkedPage(address)))
  followDuty()
  followAlerts()
  void checkUpdate()
  watch(isLogin, (signedIn) => signedIn && runOn(), { immediate: true })
  watch(isLogin, (signedIn) => signedIn && setTimeout(sendWhatWaits, 5000), { immediate: true })
  watch(isLogin, (signedIn) => signedIn && offerPagesAside())
  watch(inForeground, (shown) => shown && void onShow(), { immediate: true })
}
