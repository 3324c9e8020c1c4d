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
  /** How far it has come: it is to be started, being worked on, or waits for somebody else. */
  orderStatus: 'RECEIVING' | 'PROCESSING' | 'ASSESSING' | 'FINISH'
  orderStatusComment: string
  orderTypeComment: string
  address: string
  /** Of the device, if that is in the network. */
  ip?: string
  /** The materials and the spare parts that have been asked for, in words. */
  materialApply?: string
  sparePartApply?: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/work/workOrderApi/get': Get<{ id: string }, WorkOrderRecord>
  }
}
