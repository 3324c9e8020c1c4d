/*
 * Describes the four kinds of facility as data: which requests read, save, list and delete them,
 * and which rows their forms have. Rows that several kinds share are defined once at the top and
 * placed into each list, in the order given there. In a row, `name` is the field that is saved and
 * `told` the one in which its words are read back. As pages refer to a kind by its number, a new
 * one belongs at the end, since an entry put in between would shift those after it.
 */
import { getList, getReply } from '@/core/requests'
import { placeKind, type PlaceKind } from '@/shared/facilities/placeKinds'
import { isValidIP } from './ip'

/**
 * `as const` keeps `name` and `told` as exact words in the type, where they would otherwise widen
 * to any string.
 */
const merchant = {
  title: '施工单位',
  name: 'merchantId',
  told: 'merchantName',
  // A function, so the list isn't asked for when this module loads but when a caller wants the
  // choices.
  options: () => getList('api/app/facilities/commonApi/merchantList')
} as const
/**
 * The two names differ by more than their ending: the day is saved as `createDate` and read back
 * as `createTime`.
 */
const inService = { title: '投入时间', name: 'createDate', told: 'createTime', dated: true } as const
const spot = {
  title: '所属景区',
  name: 'scenicSpotId',
  told: 'scenicSpotName',
  options: () => getList('api/app/facilities/commonApi/scenicSpotTree')
} as const
/**
 * `required` holds the message itself, not a flag. Network lines leave this row out, as their type
 * has no address.
 */
const place = { title: '位置信息', name: 'address', placeholder: '请输入位置信息', required: '位置信息不能为空' } as const
const code = { title: '识别编码', name: 'identificationCode', placeholder: '请输入识别编码' } as const

/**
 * The three kinds with an IP address differ in the placeholder alone, into which `what` is set.
 */
const ipOf = (what: string) =>
  ({
    title: 'IP地址',
    name: 'ip',
    placeholder: `请输入${what}IP地址`,
    check: (text: string) => (!text || isValidIP(text) ? undefined : '请输入正确的IP地址')
  }) as const

/**
 * It has no placeholder of its own. Cameras and network devices spread it into a row and add
 * theirs.
 */
const account = { title: '登录账号', name: 'userName' } as const
/** It is on no screen. */
const password = { title: '登录密码', name: 'password', secret: true } as const

interface FacilityKind {
  /** Of the tab */
  name: string
  /**
   * Spelling out the possible paths lets the compiler catch a mistyped one. Here the kind begins
   * with a small letter, in `remove` with a capital.
   */
  types: `api/app/facilities/commonApi/${'basicFacilities' | 'camera' | 'networkFacilities' | 'networkLine'}Type`
  remove: `api/app/facilities/facilitiesApi/del${'BasicFacilities' | 'Camera' | 'NetworkFacilities' | 'NetworkLine'}`
  /** Its course is drawn on the map. */
  drawn?: boolean
  /**
   * Narrows `list` to the four paths that `Operations` knows, so a page can ask for any kind's
   * list with typed rows and counts.
   */
  kind: PlaceKind & {
    list: `api/app/facilities/facilitiesApi/${'basicFacilities' | 'camera' | 'networkFacilities' | 'networkLine'}List`
  }
}

/** The four kinds of the register. Pages name them by their number. */
export const facilityKinds: readonly FacilityKind[] = [
  {
    name: '基础设施',
    types: 'api/app/facilities/commonApi/basicFacilitiesType',
    remove: 'api/app/facilities/facilitiesApi/delBasicFacilities',
    kind: placeKind({
      // The reply has words where the save takes ids, such as `typeName` for `typeId`. That is why
      // a chosen row needs both names.
      load: (id, options) => getReply('api/app/facilities/facilitiesApi/getBasicFacilities', { id }, options),
      save: 'api/app/facilities/facilitiesApi/saveBasicFacilities',
      list: 'api/app/facilities/facilitiesApi/basicFacilitiesList',
      searched: 'searchFields',
      rows: [
        {
          title: '设施分类',
          name: 'typeId',
          told: 'typeName',
          // The same path as in `types` above. If one changes, the other has to follow.
          options: () => getList('api/app/facilities/commonApi/basicFacilitiesType')
        },
        { title: '设施名称', name: 'name', placeholder: '请输入点位设施名称', required: '设施名称不能为空' },
        place,
        merchant,
        code,
        inService,
        spot
      ],
      described: true,
      photographed: 'album'
    })
  },
  {
    name: '监控设备',
    types: 'api/app/facilities/commonApi/cameraType',
    remove: 'api/app/facilities/facilitiesApi/delCamera',
    kind: placeKind({
      // Beside the words for the rows, this reply has `tagNames`, while a save sends `tagIds`.
      // Tags stand apart from the rows, under `tags`.
      load: (id, options) => getReply('api/app/facilities/facilitiesApi/getCamera', { id }, options),
      save: 'api/app/facilities/facilitiesApi/saveCamera',
      list: 'api/app/facilities/facilitiesApi/cameraList',
      searched: 'searchFields',
      rows: [
        {
          title: '监控分类',
          name: 'cameraTypeId',
          told: 'cameraTypeName',
          options: () => getList('api/app/facilities/commonApi/cameraType')
        },
        { title: '监控名称', name: 'name', placeholder: '请输入点位监控名称', required: '监控名称不能为空' },
        place,
        { title: '设备型号', name: 'model', placeholder: '请输入所属型号' },
        { title: '软件版本', name: 'softwareVersion', placeholder: '请输入软件版本号' },
        merchant,
        code,
        ipOf('监控设备'),
        { title: '端口号', name: 'httpPort', placeholder: '请输入监控设备端口号' },
        { title: '通道号', name: 'channel', placeholder: '请输入通道号', inputmode: 'numeric' },
        { ...account, placeholder: '请输入登录账号' },
        { ...password, placeholder: '请输入登录密码' },
        { title: 'MAC地址', name: 'mac', placeholder: '请输入监控设备MAC地址' },
        { title: '设备编号', name: 'code', placeholder: '请输入监控设备设备编号' },
        inService,
        spot,
        {
          title: '设备方向',
          name: 'direction',
          told: 'directionComment',
          // The choice is saved under `direction`, without the ending `Id` that the other chosen
          // fields have, and its words come as `directionComment`.
          options: () => getList('api/app/facilities/commonApi/directionSelect')
        }
      ],
      tags: { title: '点位偏好', options: () => getList('api/app/facilities/commonApi/cameraTag') },
      described: true,
      photographed: 'album'
    })
  },
  {
    name: '网络设备',
    types: 'api/app/facilities/commonApi/networkFacilitiesType',
    remove: 'api/app/facilities/facilitiesApi/delNetworkFacilities',
    kind: placeKind({
      // Much like a camera, but the port is called `port` here and `httpPort` there, so those two
      // rows can't be shared.
      load: (id, options) => getReply('api/app/facilities/facilitiesApi/getNetworkFacilities', { id }, options),
      save: 'api/app/facilities/facilitiesApi/saveNetworkFacilities',
      list: 'api/app/facilities/facilitiesApi/networkFacilitiesList',
      searched: 'searchFields',
      rows: [
        {
          title: '设备分类',
          name: 'typeId',
          told: 'typeName',
          options: () => getList('api/app/facilities/commonApi/networkFacilitiesType')
        },
        { title: '设备名称', name: 'name', placeholder: '请输入点位设备名称', required: '设备名称不能为空' },
        place,
        { title: '设备型号', name: 'model', placeholder: '请输入设备型号' },
        merchant,
        code,
        ipOf('网络设备'),
        { title: '端口号', name: 'port', placeholder: '请输入网络设备端口号' },
        { ...account, placeholder: '请输入网络设备账号' },
        { ...password, placeholder: '请输入网络设备登录密码' },
        inService,
        spot
      ],
      described: true,
      photographed: 'album'
    })
  },
  {
    name: '网络线路',
    types: 'api/app/facilities/commonApi/networkLineType',
    remove: 'api/app/facilities/facilitiesApi/delNetworkLine',
    drawn: true,
    kind: placeKind({
      // A line is the one kind with `drawn`. Its `points` are listed under `carried` and have no
      // row, and there is no `photographed`, since its type has no image.
      load: (id, options) => getReply('api/app/facilities/facilitiesApi/getNetworkLine', { id }, options),
      save: 'api/app/facilities/facilitiesApi/saveNetworkLine',
      list: 'api/app/facilities/facilitiesApi/networkLineList',
      searched: 'searchFields',
      rows: [
        {
          title: '线路类别',
          name: 'networkLineTypeId',
          told: 'networkLineTypeName',
          // The type's id and words have names of their own here, `networkLineTypeId` and
          // `networkLineTypeName`, as in `NetworkLine` and its details.
          options: () => getList('api/app/facilities/commonApi/networkLineType')
        },
        { title: '线路名称', name: 'name', placeholder: '请输入网络线路名称', required: '线路名称不能为空' },
        merchant,
        code,
        ipOf('网络线路'),
        { title: '线路里程', name: 'mileage', placeholder: '自动计算， 可修改' },
        { title: '线路容量', name: 'capacity', placeholder: '请输入线路容量' },
        inService,
        spot
      ],
      carried: { points: '线路' },
      described: true
    })
  }
]
