/*
 * Types what the maintenance and patrol requests send and receive. Check items are read first,
 * then answered and sent back inside a `CheckForm`, which the saves of both areas take, and both
 * answer with a `MaintenanceLog`.
 */
import type { PageData, PageRequest } from '@/core/paging'
import type { Place } from '@/core/points'
import type { ScannedFacility } from '@/shared/facilities/facilities'
import type {
  CheckedItem,
  FacilityType,
  MaintenanceLog,
  MaintenancePoint,
  MaintenanceType
} from '@/shared/maintenance/maintenance'

/**
 * The tree nests to no fixed depth, and a leaf may lack `children` altogether.
 */
export interface FacilityTypeNode extends FacilityType {
  children?: FacilityTypeNode[]
}

/** Something to look at, answered by a mark, by a value or by either. With neither it is a heading. */
export interface FacilityCheckItem {
  itemId: string
  itemName: string
  seq: number
  /**
   * The two flags are independent. With `showState` false and `showData` true, an item answered by
   * the value 36 alone is sent with the result NORMAL and the content 36, because `findingsOf`
   * fills in the missing mark.
   */
  showState: boolean
  showData: boolean
}

/**
 * `findingsOf` copies the whole item in, yet the id and the result alone are obligatory. `content`
 * goes along just for items with `showData`.
 */
export interface AnsweredItem extends Partial<FacilityCheckItem> {
  itemId: string
  result: CheckedItem['result']
  content?: string
}

export interface CheckForm extends Place {
  address?: string
  description: string
  image: string
  facilitiesId: string
  facilitiesTypeId?: string
  facilitiesType: MaintenanceType
  logItemList: AnsweredItem[]
  /** Of the patrol task that the check belongs to. */
  inspectionTaskId: string
  /**
   * The ids of task and point can't be left out by type, even where the form goes to `savePoint`.
   * Those of the plan and of the line log can.
   */
  inspectionTaskPointId: string
  inspectionPlanId?: string
  /** Of the walk along a line on which it was made. */
  maintenanceLineLogId?: string
}

export interface LogRow {
  id: string
  name: string
  facilitiesTypeName: string
  facilitiesName: string
  time?: string
  createTime: string
  image: string
  result: CheckedItem['result']
}

export interface LogDetails extends MaintenanceLog {
  itemList: CheckedItem[]
  facilitiesTypeName: string
  ip?: string
  createTime: string
  createUserName: string
  avatar: string
  postName: string
}

/**
 * `Get`, `Post`, `Makes` and `Once` need no import here, since names inside this block are also
 * looked up in the module that it extends. A type outside the block that uses them would have to
 * import them.
 */
declare module '@/core/operations' {
  interface Operations {
    'api/app/maintenance/maintenanceLogApi/facilitiesTypeList': Get<{ facilitiesType: MaintenanceType }, FacilityTypeNode[]>
    'api/app/facilities/facilitiesApi/findByQrCodeAndType': Get<
      { qrCode: string; type: MaintenanceType },
      null,
      ScannedFacility
    >
    /** What is near comes first. */
    'api/app/maintenance/maintenanceLogApi/getPointList': Get<
      PageRequest & Place & { facilitiesType: MaintenanceType; facilitiesTypeId: string; searchText: string },
      PageData<MaintenancePoint>
    >
    'api/app/maintenance/maintenanceLogApi/getItemList': Get<
      { facilitiesType: MaintenanceType; id: string },
      FacilityCheckItem[]
    >
    'api/app/maintenance/maintenanceLogApi/savePoint': Makes<
      'api/app/maintenance/maintenanceLogApi/list',
      Post<CheckForm, MaintenanceLog>
    >
    'api/app/maintenance/maintenanceLogApi/list': Get<PageRequest & { facilitiesType: MaintenanceType }, PageData<LogRow>>
    'api/app/inspectionTask/inspectionTaskApi/logGet': Get<{ id: string }, LogDetails>
    'api/app/inspectionTask/inspectionTaskApi/getItemList': Get<{ id: string }, FacilityCheckItem[]>
    'api/app/inspectionTask/inspectionTaskApi/saveInspectionPoint': Makes<
      'api/app/inspectionTask/inspectionTaskApi/logList',
      Post<CheckForm, MaintenanceLog>
    >
    'api/app/inspectionTask/inspectionTaskApi/closeInspectionPoint': Once<
      Post<{ inspectionTaskId: string; inspectionTaskPointId: string; closeReason: string }, null>
    >
  }
}
