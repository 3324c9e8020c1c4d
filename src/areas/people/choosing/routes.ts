import type { RoutesOf } from '@/core/navigation'
import type { Received } from '@/core/operations'
import { page } from '@/platform/pages'
import type { CheckResult, MaintenanceLog } from '@/shared/maintenance/maintenance'
import type { DeptRef, UserRef } from '@/shared/people/people'

interface PeopleToPick {
  userList?: readonly UserRef[]
  /** One person only. */
  isCheckbox?: false
  /** Offers to tick the whole unit. */
  showCheckAll?: true
  /** In place of an opener who awaits them: people to star, or for a new chat. */
  typeId?: 'biaoxing' | 'addGroup'
  /** A department is picked in place of people. */
  prevPageParams?: 'deptName'
  dept?: DeptRef
}

interface PeopleToSearch {
  userList?: readonly UserRef[]
  isCheckbox?: boolean
  /** They are picked; else a tap opens somebody's card. */
  isSelected?: 'selected'
}

export const routes = {
  'pages/pageCommon/addUser/addUser': page<PeopleToPick, readonly UserRef[]>(() => import('./AddUserPage.vue')),
  'pages/pageCommon/search/search': page<PeopleToSearch, readonly UserRef[]>(() => import('./SearchPeoplePage.vue')),
  'pages/pageCommon/showUserList/showUserList': page<{ userList: readonly UserRef[]; isShow?: true }, UserRef[]>(
    () => import('./ShowUserListPage.vue')
  ),
  'pages/pageCommon/selectDept/selectDept': page<{ params?: { deptList: readonly DeptRef[] } }, readonly DeptRef[]>(
    () => import('./SelectDeptPage.vue')
  ),
  'pages/pageCommon/addSuccess/addSuccess': page<{ id: string; result?: CheckResult; data?: Received<MaintenanceLog> }>(
    () => import('./AddSuccessPage.vue')
  ),
  'pages/pageCommon/richText/richText': page<{ title: string; code: string }>(() => import('./RichTextPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
