import { createApp } from 'vue'
import './theme/tokens.css'
import './theme/base.css'
import './theme/classes.css'
import './theme/vant.css'
import App from './App.vue'
import { routes } from './areas/account/routes'
import ChoiceSheet from './components/ChoiceSheet.vue'
import PageBroken from './components/PageBroken.vue'
import PageLoading from './components/PageLoading.vue'
import QuestionDialog from './components/QuestionDialog.vue'
import { defineDialogs } from './core/feedback'
import { isLogin, signInPage } from './core/session'
import { tabs } from './core/tabs'
import { definePages, followBrowser, learnAllPages } from './platform/pages'
import { keepSharedLink, startUp } from './startUp'

const tabPaths = tabs.map(({ path }) => path)
definePages({
  routes,
  allRoutes: async () => (await import('./areas/routes')).routes,
  tabs: tabPaths,
  loading: PageLoading,
  broken: PageBroken
})
defineDialogs({ question: QuestionDialog, choice: ChoiceSheet })

async function start() {
  const goesOn = isLogin() && (await learnAllPages())
  if (!goesOn) keepSharedLink(location.hash.slice(1))
  followBrowser(tabPaths[0]!, goesOn ? undefined : signInPage)
  startUp()
  createApp(App).mount('#app')
}

void start()
