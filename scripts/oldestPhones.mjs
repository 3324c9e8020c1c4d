import { readFileSync } from 'node:fs'
import compat from '@mdn/browser-compat-data/forLegacyNode'

const { android } = JSON.parse(readFileSync('capacitor.config.json', 'utf8'))
const iosProject = readFileSync('ios/App/App.xcodeproj/project.pbxproj', 'utf8')

/** The oldest web views that the app runs in, as the phones' projects name them */
export const oldest = {
  webview_android: String(android.minWebViewVersion),
  safari_ios: /IPHONEOS_DEPLOYMENT_TARGET = ([\d.]+)/.exec(iosProject)?.[1]
}

/**
 * What is known of how widely something is supported, as of 'api', 'URLSearchParams', 'size'.
 * @param {string[]} path
 * @returns {import('@mdn/browser-compat-data').Identifier | undefined}
 */
export const entryOf = (...path) => path.reduce((entry, name) => entry?.[name], compat)

const isLater = (one, other) => one.localeCompare(other, 'en', { numeric: true }) > 0

/** Which of the oldest lack it. What has no entry is taken to be known. */
export function lackedBy(entry) {
  return Object.entries(oldest).flatMap(([view, version]) => {
    const support = entry?.__compat?.support[view]
    const isKnown = ({ version_added: since, flags, prefix, alternative_name: otherName }) =>
      since && !flags && !prefix && !otherName && !isLater(since.replace('≤', ''), version)
    return !support || [support].flat().some(isKnown) ? [] : `${view} ${version}`
  })
}
