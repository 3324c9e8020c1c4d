import type { Component } from 'vue'
import { usePage } from '@/core/page'

export interface StepOptions {
  /** On the page of one record, which closes once the step is done */
  onOwnPage?: boolean
}

/** The name under which the answers to a dialog stay. Several records go by the first: others may yet be ticked. */
export const nameOfAnswers = (step: string, records: readonly { id: string }[]) =>
  `${step}.${records.length > 1 ? 'several.' : ''}${records[0]?.id}`

interface Step<Answers extends unknown[]> {
  name: string
  dialog: Component
  props: object
  success: string
  take: (...answers: Answers) => Promise<object | false | undefined>
}

/**
 * Asks what a step still needs, and takes it. The dialog stays while that fails, unless somebody else was faster, and what
 * was written or chosen there stays for its record until it was sent. Answers whether the step was done.
 */
export function useStepDialog<Item extends { id: string }>(changed: (...gone: Item[]) => unknown, { onOwnPage }: StepOptions) {
  const { openLayer, toastSuccess, closeWithSuccess } = usePage()
  const tellSuccess = onOwnPage ? closeWithSuccess : toastSuccess

  return async <Answers extends unknown[]>(items: readonly Item[], { name, dialog, props, success, take }: Step<Answers>) => {
    let taken: object | false | undefined
    async function send(...answers: Answers) {
      taken = await take(...answers)
      void changed(...(taken ? items : []))
      return taken
    }
    await openLayer(dialog, { ...props, keptAs: nameOfAnswers(name, items), send })
    if (taken) tellSuccess(success)
    return Boolean(taken)
  }
}
