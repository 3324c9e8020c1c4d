import type { BrowserContext } from '@playwright/test'
import { backend } from '../backend/server.ts'

type Work = (typeof backend.work)[number]

/** Some steps are taken with a GET, and some questions asked with a POST. */
const steps =
  /(archived|returned|urging|withdraw|processing|cancel|received|accept|update|delete\w*|\/del\w*|remove\w*|revoke|disable|sort)$/i
const questions = /\/(get|query|verify|photograph)\w*$/
const changes = ({ method, path }: Work) => (method === 'GET' ? steps.test(path) : !questions.test(path))

/** What is rightly done again and again: signing in, reports from the way, looks at an emergency, changes of what has its id */
const repeated = /"id":|"VIEW"|\/public\/|(Track|Trail|TripLogDet|RecentUse|read)\w* /
/** After that the same may be asked for anew. */
const takesBack = /(withdraw|delete\w*|revoke)$/i

/** Follows what a test's phones tell their users. Answers how to find out what of that, and of what was done, isn't so. */
export async function watchWords(context: BrowserContext) {
  const told: { text: string; at: number }[] = []
  await context.exposeBinding('tellTest', (_, text: string) => void told.push({ text, at: Date.now() }))
  await context.addInitScript(() => {
    let last = ''
    const { tellTest } = window as unknown as { tellTest: (text: string) => void }
    new MutationObserver(() => {
      const words = [...document.querySelectorAll('[role=status]')].map((element) => element.textContent.trim())
      const success = words.find((text) => text.includes('成功')) ?? ''
      // The building blocks show how a success looks.
      if (success && success !== last && !location.hash.includes('developer')) tellTest(success)
      last = success
    }).observe(document, { subtree: true, childList: true, characterData: true })
  })

  return () => {
    const done = backend.work.filter(changes)
    const slack = 100
    const toldOf = new Set<Work>()
    const empty = told.filter(({ at }, index) => {
      const before = told[index - 1]?.at ?? 0
      const work = done.findLast((work) => !toldOf.has(work) && work.at > before - slack && work.at <= at + slack)
      if (work) toldOf.add(work)
      return !work
    })
    const known = new Set<string>()
    const twice = done.flatMap(({ path, data }) => {
      if (takesBack.test(path)) known.clear()
      const work = `${path} ${JSON.stringify(data)}`.replace(/"(latitude|longitude|address|\w*[tT]ime)":("[^"]*"|[\d.]+)/g, '')
      if (repeated.test(work) || !known.has(work)) return known.add(work) && []
      return [`Done twice: ${work}`]
    })
    return [...empty.map(({ text }) => `“${text}”, though the back end has done nothing`), ...twice]
  }
}
