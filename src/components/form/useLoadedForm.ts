import { reactive } from 'vue'
import { useAnswer } from '@/core/answer'

/** A form that edits what is stored: there is none to fill in, and nothing to save, until that has loaded. */
export const useLoadedForm = <Form extends object>(load: () => Promise<Form | undefined>) =>
  useAnswer(async () => {
    const form = await load()
    return form && { data: reactive(form) as Form }
  })
