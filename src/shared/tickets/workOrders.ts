/** An order that somebody has raised for a department, apart from the faults that go through dispatch. */
export interface WorkOrderRecord {
  id: string
  title: string
  orderNo: string
  facilitiesName: string
  scenicSpotName: string
  workOrderTypeName: string
  workOrderLevelComment: string
  deptName: string
  phone: string
  description: string
  /** Addresses of pictures, joined by commas. */
  image: string
  firstImage: string
  createUserName: string
  createTime: string
  rightText?: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/work/workOrderApi/get': Get<{ id: string }, WorkOrderRecord>
  }
}
