import { expect, test } from 'vitest'
import { workObjList } from '@/shared/functions/workObjList'
import { routes } from '@/areas/routes'
import { functionIcons } from '@/components/icons/functionIcons'
import { parseAddress } from '@/platform/pages/address'

test('every work module has a page and an icon', () => {
  const modules = Object.entries(workObjList)
  const icons = Object.assign({}, ...Object.values(functionIcons)) as Record<string, string>
  expect(modules.filter(([, module]) => !(parseAddress(module!.path).path in routes))).toEqual([])
  expect(modules.filter(([code]) => !(code in icons))).toEqual([])
})
