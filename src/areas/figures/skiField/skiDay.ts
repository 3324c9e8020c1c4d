/*
 * Builds the page that the online and the offline figures of a ski field's day have in common; the
 * caller gives the title, the path and the sections. The day and the field chosen on it flow into
 * the sections through one question function.
 */
import { getList } from '@/core/requests'
import { useDayUpToNow, useListChoice } from '@/shared/figures/choices'
import { figures, type Section } from '@/shared/figures/figures'
import { useSharing } from '@/shared/figures/sharing'
import type { SkiDay } from './api'

export const useSkiField = () => useListChoice(() => getList('api/app/statistics/skiField/getSkiFieldList'))

/** How a ski field did on a day. */
export const skiDay = (
  title: string,
  path: 'dailyOperationIndex' | 'offLinedailyOperationIndex',
  sections: (question: () => SkiDay) => readonly Section[]
) =>
  figures(() => {
    // Without the const assertion this would be a plain string and no longer one of the two known
    // paths.
    const address = `pages/index/workList/BI/dailyOperation/${path}` as const
    // The day is declared one line below, because it starts from sharedDay. That works as long as
    // the function is called later and not by useSharing itself.
    const { sharedDay, action } = useSharing(title, address, () => day.value)
    const [day, skiField] = [useDayUpToNow(sharedDay), useSkiField()]
    // A page opened with a shared day is bare and offers the action as a button.
    return {
      title,
      ...(sharedDay ? { bare: true, button: action } : { action }),
      choices: [day, skiField],
      sections: sections(() => ({ skiFieldId: skiField.value, day: day.value }))
    }
  })
