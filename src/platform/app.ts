import { App } from '@capacitor/app'
import { isApp } from './device'

/** Ends the app. A browser window is the user's to close. */
export function quitApp() {
  if (isApp()) void App.exitApp()
}
