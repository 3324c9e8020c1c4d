import type { Component } from 'vue'
import { usePage } from '@/core/page'

/**
 * Asks what a step still needs, and takes it. The dialog stays with what was typed while that fails, unless somebody else
 * was faster. Answers whether it was done.
 */
export function useStepDialog<Item>(changed: (gone?: readonly Item[]) => unknown, onOwnPage: boolean) {
  const { openLayer, toastSuccess, closeWithSuccess } = usePage()
  const tellSuccess = onOwnPage ? closeWithSuccess : toastSuccess

  return async <Answers extends unknown[]>(
    items: readonly Item[],
    success: string,
    dialog: Component,
    props: object,
    take: (...answers: Answers) => Promise<object | false | undefined>
  ) => {
    let taken: object | false | undefined
    async function send(...answers: Answers) {
      taken = await take(...answers)
      void changed(taken ? items : undefined)
      return taken !== undefined
    }
    await openLayer(dialog, { ...props, send })
    if (taken) tellSuccess(success)
    return Boolean(taken)
  }
}
