import type { Get, Makes, Nothing, Once, Post } from '@/core/operations'
import type { PageData, PageRequest } from '@/core/paging'
import type { MaterialInfo } from '@/shared/materials/materials'
import type { Receipt, RequisitionRecord } from '@/shared/materials/requisitions'
import type { UserRef } from '@/shared/people/people'
import type { WorkOrderRecord } from '@/shared/tickets/workOrders'

/** A material as the catalogue has it. */
export interface MaterialRecord extends MaterialInfo {
  id: string
  materialTypeId: string
  keepingUnitId: string
  warehouseId: string
  warehouseName: string
  price: number
  /** Its id among the units of measure. */
  unit: string
  currentNum: number
  totalUseNum: number
  createTime: string
}

type Saved = 'code' | 'name' | 'materialTypeId' | 'keepingUnitId' | 'warehouseId' | 'currentNum' | 'unit' | 'image'

export interface MaterialForm extends Pick<MaterialRecord, Saved> {
  /** None for a new one. */
  id?: string
  price: string
}

interface Named {
  id: string
  name: string
}

export interface MaterialQuery extends PageRequest {
  searchText: string
  /** Empty for all. */
  materialTypeId: string
  /** Empty for the order of the back end. */
  sortName: string
  sortDirection: 'DESC'
}

export type WorkOrderOption = Pick<
  WorkOrderRecord,
  'id' | 'title' | 'orderNo' | 'workOrderTypeName' | 'orderTypeComment' | 'image'
>

/** The operations of both catalogues: of what is given for good, and of what is lent. */
type CatalogueOperations = {
  [Api in 'materialApplyApi' | 'materialTemporaryApplyApi' as `api/app/material/${Api}/materialList`]: Get<
    MaterialQuery,
    PageData<MaterialRecord>
  >
} & {
  [Api in 'materialApplyApi' | 'materialTemporaryApplyApi' as `api/app/material/${Api}/workOrderList`]: Get<
    PageRequest & { searchText: string },
    unknown,
    { content: WorkOrderOption[] }
  >
}

export interface RequisitionForm {
  approver: readonly string[]
  materialPurposeId: string
  /** How many of each material, by its id. */
  number: Record<string, number>
  receiveDay: string
  receiveDeptId: string
  receiverId: string
  remark: string
  workOrderId?: string
}

type RequisitionApi = 'materialApplyApi' | 'materialSparePartApplyApi' | 'materialTemporaryApplyApi'
/** What has been handed out is listed like what has been asked for. */
type RecordsApi = RequisitionApi | 'materialCollectionRecordApi'

type RequisitionOperations = {
  [Api in RequisitionApi as `api/app/material/${Api}/getStartUserList`]: Get<Nothing, UserRef[]>
} & {
  [Api in RequisitionApi as `api/app/material/${Api}/save`]: Makes<`api/app/material/${Api}/list`, Post<RequisitionForm, null>>
} & {
  [Api in RecordsApi as `api/app/material/${Api}/list`]: Get<PageRequest & { searchText?: string }, PageData<RequisitionRecord>>
} & {
  [Api in RecordsApi as `api/app/material/${Api}/get`]: Get<{ id: string }, RequisitionRecord>
}

/** A granted requisition, for whoever hands the materials out. */
interface HandOutRecord extends Receipt {
  id: string
  avatar: string
  createTime: string
  totalMaterial: number
  materialList: (MaterialInfo & {
    id: string
    price: number
    /** How many are to be handed out, and how many have been. */
    number: number
    handedOutNumber?: number
  })[]
}

declare module '@/core/operations' {
  interface Operations extends CatalogueOperations, RequisitionOperations {
    'api/app/material/materialApi/materialTypeList': Get<Nothing, Named[]>
    'api/app/material/materialApi/materialWarehouseList': Get<Nothing, Named[]>
    'api/app/material/materialApi/baseUnitList': Get<Nothing, Named[]>
    'api/app/material/materialApi/get': Get<{ id: string }, MaterialRecord>
    /** Refuses where there is none. */
    'api/app/material/materialApi/findByCode': Get<{ code: string }, MaterialRecord>
    'api/app/material/materialApi/save': Makes<'api/app/material/materialApplyApi/materialList', Post<MaterialForm, null>>
    'api/app/material/materialApi/delete': Once<Get<{ id: string }, null>>
    'api/app/material/materialHandedOutRecordApi/list': Get<
      PageRequest & { searchText: string; type: 'NO' | 'YES' },
      PageData<HandOutRecord>
    >
    'api/app/material/materialHandedOutRecordApi/get': Get<{ id: string }, HandOutRecord>
    /** Takes how many of each line, by its id. */
    'api/app/material/materialHandedOutRecordApi/save': Once<Post<{ id: string; number: Record<string, number> }, null>>
  }
}
