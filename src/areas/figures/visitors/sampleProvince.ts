import { usePeriod } from '@/shared/figures/choices'
import { figures } from '@/shared/figures/figures'

/** Holds the place of a province's visitors. */
export default figures(() => ({
  title: '福建省',
  dated: true,
  period: usePeriod(),
  sections: [{ bars: { names: ['男', '女'] } }]
}))
