/*
 * Gathers the icon codes of all groups and lists the work modules without one, so a failure names
 * them.
 */
import { expect, test } from 'vitest'
import { workObjList } from '@/shared/functions/workObjList'
import { functionIcons } from '@/components/icons/functionIcons'

test('every work module has an icon', () => {
  const icons = Object.values(functionIcons).flatMap(Object.keys)
  expect(Object.keys(workObjList).filter((code) => !icons.includes(code))).toEqual([])
})
