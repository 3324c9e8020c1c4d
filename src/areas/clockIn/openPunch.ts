import { openPage } from '@/platform/pages'

/** Shows on the map where somebody clocked in or out. */
export const openPunch = ({ id }: { id: string }) =>
  openPage('/pages/index/workList/stats/attendance/detailsMap', { id, type: 'CLOCKINLOG', title: '打卡详情' })
