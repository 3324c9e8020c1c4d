import type { Component } from 'vue'
import { isOutdated } from '@/platform/app'
import { alivePages, openLayer, topPage } from '@/platform/pages'
import { confirm, toast } from './feedback'

/** Drafts, dialogs and whatever is being saved have a back handler. */
const isAtWork = () => alivePages.some(({ backHandlers }) => backHandlers.size > 0)

/**
 * For when code of the app didn't arrive, which may have gone from the server together with an older app. Where nothing is
 * lost by it, the newer one starts by itself; else this answers that the user is to start it.
 */
export async function hasNewerApp(): Promise<boolean> {
  if (!(await isOutdated())) return false
  if (isAtWork()) return true
  location.reload()
  return new Promise(() => {})
}

async function tellMissing() {
  if (!(await hasNewerApp())) toast('网络不给力，请检测网络设置！')
  else if (await confirm({ content: '应用已更新，重新启动后即可继续使用', confirmText: '重新启动' })) location.reload()
}

/** Opens a layer whose code loads when it is first needed. */
export async function openLazyLayer<Result>(
  load: () => Promise<{ default: Component }>,
  props?: object
): Promise<Result | undefined> {
  const page = topPage.value
  const code = await load().catch(tellMissing)
  return code && topPage.value === page ? openLayer<Result>(code.default, props) : undefined
}
