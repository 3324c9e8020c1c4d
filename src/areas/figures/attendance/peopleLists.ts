/*
 * Builds attendance pages from a list of groups, and supplies the pieces that such pages share:
 * rows for people, lines for shifts, parts of a ring and links to somebody's month. The groups set
 * the tabs, the lists and the type sent with each request, so their order is also the order that
 * an index in the query refers to. The open tab decides which group the ring is about, while each
 * list keeps the type of its own group. Department and day come from the query at first and from
 * the choices afterwards.
 */
import { ref } from 'vue'
import type { State } from '@/components/states'
import { usePageQuery } from '@/core/navigation'
import type { Received } from '@/core/operations'
import { usePage } from '@/core/page'
import { useDeptDay } from '@/shared/figures/choices'
import { figures, pagedList, section, type ListedPerson } from '@/shared/figures/figures'
import type { AttendanceUserRow, Punctuality, Situation, UserSplit } from './api'

type User = Received<AttendanceUserRow>

/**
 * What tell returns is laid over the row from personOf, so it may replace a detail or a status.
 * The link is set after it and can't be replaced that way.
 */
interface Group {
  name: string
  type: Situation | Punctuality
  /** What there is to say of its people beside who they are. */
  tell?: (user: User) => Partial<ListedPerson>
}

/**
 * Looked up by the first code of clockInStatus. A code without an entry, or an empty list, leaves
 * the badge without a kind, and its words still come from the other list.
 */
const badges: Partial<Record<string, State>> = {
  NOCLOCKIN: 'amiss',
  NORMAL: 'done',
  EARLYOUT: 'amiss',
  BELATE: 'amiss',
  NOWORK: 'over'
}

/** Somebody on the lists of attendance; their post stands beside the department. */
export const personOf = (user: User): ListedPerson => ({
  name: user.name,
  avatar: user.avatar,
  detail: [user.deptName, user.postName].filter(Boolean).join(' · '),
  status: { text: user.clockInStatusCommon?.[0], kind: badges[user.clockInStatus?.[0] ?? ''] }
})

/**
 * Fits as the tell of a group. A class A that starts at 08:00 and has no end reads "A 上班：08:00
 * 下班：-"; no shifts give no lines.
 */
export const shifts = ({ schedulingList = [] }: User) => ({
  lines: schedulingList.map(
    ({ className = '', startWorkDate, endWorkDate }) => `${className} 上班：${startWorkDate || '-'} 下班：${endWorkDate || '-'}`
  )
})

/**
 * Needs just the two counts, so it serves any reply that has them, with or without a total.
 */
export const staffParts = ({ generalUserNum, managerUserNum }: Received<Omit<UserSplit, 'userNum'>>) => [
  { name: '普通职员', value: generalUserNum },
  { name: '管理人员', value: managerUserNum }
]

/** Opens somebody's month, on the day that a list is about. */
export function useOpenMonth(day?: () => string) {
  const { openPage } = usePage()
  // The person is settled when the row is built, by userId or, if that is undefined, by id. The
  // day is asked for on the press, and stays undefined if no function for it was given.
  return ({ id, userId = id }: { id: string; userId?: string }) =>
    () =>
      openPage('/pages/index/workList/stats/attendance/details', { userId, date: day?.() })
}

/** The people of a department on a day, a tab for each group. */
export const peopleLists = (groups: readonly Group[]) =>
  figures(() => {
    // The index is text, as it comes from the address of the page, and is made a number below.
    const { deptId, date, leave, index = '0' } = usePageQuery<'pages/index/workList/stats/attendance/station'>()
    const { choices, question } = useDeptDay(deptId, date)
    const openMonth = useOpenMonth(() => question().day)
    // A leave mark wins over the index. Otherwise, with three groups, "1" opens the second tab,
    // "5" is held at the last, and text that is no number becomes NaN and so 0.
    const tab = ref(leave ? groups.findIndex(({ type }) => type === 'LEAVE') : Math.min(Number(index) || 0, groups.length - 1))

    return {
      title: '考勤明细',
      choices,
      tab,
      sections: [
        section(
          '',
          'api/app/statistics/workStatisticsApi/attendanceUserStatistics',
          () => ({ ...question(), type: groups[tab.value]!.type }),
          (people, { type }) => [
            {
              ring: {
                parts: staffParts(people),
                total: people.userNum,
                caption: groups.find((group) => group.type === type)!.name,
                unit: '人',
                rounded: true
              }
            }
          ]
        )
      ],
      lists: groups.map(({ name, type, tell }) =>
        pagedList(
          name,
          'api/app/statistics/workStatisticsApi/attendanceUserList',
          () => ({ ...question(), type }),
          (user) => ({ ...personOf(user), ...tell?.(user), open: openMonth(user) })
        )
      )
    }
  })
