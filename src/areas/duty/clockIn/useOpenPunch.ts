import { usePage } from '@/core/page'

/** Shows on the map where somebody clocked in or out. */
export function useOpenPunch() {
  const { openPage } = usePage()
  return ({ id }: { id: string }) =>
    openPage('/pages/index/workList/stats/attendance/detailsMap', { id, type: 'CLOCKINLOG', title: '打卡详情' })
}
