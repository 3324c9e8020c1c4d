import { hasInjectionContext, inject, provide, type InjectionKey } from 'vue'

type FillIn = (fill: () => void) => void
const fillInKey: InjectionKey<FillIn> = Symbol('fill in')

/** Provided by drafts, which tell default values from what the user has entered. */
export const provideFillIn = (fillIn: FillIn) => provide(fillInKey, fillIn)

/** For fields with a default value */
export function useFillIn(): FillIn {
  const atOnce: FillIn = (fill) => fill()
  return hasInjectionContext() ? inject(fillInKey, atOnce) : atOnce
}
