import { createApp } from 'vue'
import './theme/tokens.css'
import './theme/base.css'
import './theme/classes.css'
import './theme/vant.css'
import App from './App.vue'
import { needsPrivacyPrompt } from './areas/account/privacy'
import { signInRoutes } from './areas/account/signInRoutes'
// Comes with the app: where a session ends, the net may be gone, or the server have a newer app.
import SignInPage from './areas/account/SignInPage.vue'
import { routes as blocks } from './areas/developer/routes'
import { routes as version } from './areas/home/personalCentre/version/routes'
import ChoiceSheet from './components/ChoiceSheet.vue'
import PageBroken from './components/PageBroken.vue'
import PageLoading from './components/PageLoading.vue'
import QuestionDialog from './components/QuestionDialog.vue'
import { defineDialogs, toast } from './core/feedback'
import type { Pages } from './core/navigation'
import { isLogin, signInPage, userId } from './core/session'
import { tabs } from './core/tabs'
import { followBackKey, hideStartPicture } from './platform/app'
import { definePages, followBrowser, learnAllPages, openLayer, page } from './platform/pages'
import { followTextSize } from './platform/textSize'
import { followSharedLink, startUp } from './startUp'

/** Whoever is signed in begins on one of these tabs, whose code comes together with the table of all pages. */
const firstTabs = [
  () => import('./areas/home/workbench/WorkbenchPage.vue'),
  () => import('./areas/messages/centre/MessagesPage.vue')
]

/** Help can be called and given whatever becomes of the net or the server. */
const helpPages: (keyof Pages)[] = ['pages/security/index/index', 'pages/security/security', 'pages/security/details/details']

const tabPaths = tabs.map(({ path }) => path)
definePages({
  // A new version is offered without an account, too, and the building blocks are looked at so.
  routes: {
    'pages/login/login': page(() => Promise.resolve({ default: SignInPage }), { shrinks: true }),
    ...signInRoutes,
    ...version,
    ...blocks
  },
  async allRoutes() {
    // Behind it, so as not to hold it up. A page whose code doesn't come says so itself.
    for (const load of firstTabs) setTimeout(() => load().catch(() => {}))
    const [{ routes }] = await Promise.all([import('./areas/routes'), import('./Inside.vue')])
    for (const path of helpPages) routes[path]!.load().catch(() => {})
    return routes
  },
  tabs: tabPaths,
  loading: PageLoading,
  broken: PageBroken
})
defineDialogs({ question: QuestionDialog, choice: ChoiceSheet })

/** Before that, nothing is asked of the phone or the net, be somebody signed in who knows an earlier policy. */
async function askForPrivacy() {
  const { default: PrivacyPrompt } = await import('./areas/account/PrivacyPrompt.vue')
  await openLayer(PrivacyPrompt)
  startUp()
}

async function start() {
  followTextSize()
  followBackKey(() => toast('再按一次退出应用'))
  const mayStart = !needsPrivacyPrompt()
  if (mayStart && isLogin()) await learnAllPages()
  // The session may have ended meanwhile.
  const goesOn = mayStart && isLogin()
  const link = followBrowser(tabPaths[0]!, () => (isLogin() ? userId.value : undefined), goesOn ? undefined : signInPage)
  if (link) followSharedLink(link)
  createApp(App).mount('#app')
  void hideStartPicture()
  if (mayStart) startUp()
  else void askForPrivacy()
}

void start()
