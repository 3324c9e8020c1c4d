import type { Received } from '@/core/operations'
import type { Figure } from '@/shared/figures/figures'
import type { Attendance, AttendeeGroup } from './api'

const groups = [
  { group: 'arrive', name: '应到' },
  { group: 'arrived', name: '已到', state: 'done' },
  { group: 'notArrive', name: '未到', state: 'amiss' },
  { group: 'tempArrive', name: '临时', state: 'over' }
] as const

/** Who is expected and who has come, in figures. With `open` each leads to the people behind it. */
export const attendanceOf = (meeting: Partial<Received<Attendance>>, open?: (group: AttendeeGroup) => void): Figure[] =>
  groups.map(({ group, ...look }) => ({
    ...look,
    value: meeting[group],
    unit: '人',
    ...(open && { open: () => open(group) })
  }))
