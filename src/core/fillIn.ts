import { hasInjectionContext, inject, provide, type InjectionKey } from 'vue'

type FillIn = (fill: () => void) => void
const fillInKey: InjectionKey<FillIn> = Symbol('fill in')

/** For forms that tell what they show by themselves from what the user has done */
export const provideFillIn = (fillIn: FillIn) => provide(fillInKey, fillIn)

/** For fields that have a value before the user chooses one */
export function useFillIn(): FillIn {
  const atOnce: FillIn = (fill) => fill()
  return hasInjectionContext() ? inject(fillInKey, atOnce) : atOnce
}
