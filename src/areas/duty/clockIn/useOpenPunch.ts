import { usePage } from '@/core/page'

/** Shows on the map where somebody clocked in or out. */
export function useOpenPunch() {
  const { push } = usePage()
  return ({ id }: { id: string }) =>
    push('stats_attendance_detailsMap', { id, type: 'CLOCKINLOG', title: '打卡详情' })
}
