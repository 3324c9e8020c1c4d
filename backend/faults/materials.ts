/*
 * Keeps the store's materials with their stock and answers the requests to browse, look up, save
 * and delete them. Forms refer to category, unit, warehouse and department by id, and described
 * adds most of the names while saving, so that reading needs no lookup. Deleting only sets a flag:
 * browsing and editing go through onOffer, while countOut and demandInStock search the full list.
 * Code that hands out materials calls demandInStock first and countOut after it.
 */
import type { MaterialForm, MaterialRecord } from '../../src/areas/faults/materials/api'
import { mayUse } from '../home/functions.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { dayAt, momentText } from '../moments.ts'
import { departments } from '../people/people.ts'
import { photoAt } from '../photos.ts'
import { found, newId, pageOf, records } from '../records.ts'

/**
 * Ids follow the position, counted from 1, so 保洁物料间 as the third warehouse gets 3. Reordering a
 * list or the categories in stock changes what a stored id means.
 */
const named = (...names: string[]) => names.map((name, index) => ({ id: String(index + 1), name }))

/** Category by category: what there is, its unit, price and stock. */
const stock: Record<string, [name: string, unit: string, price: number, stock: number][]> = {
  网络配件: [
    ['读卡模块 RC-20', '个', 268, 14],
    ['超六类网线', '米', 4.5, 620],
    ['工业交换机 8口', '台', 540, 5],
    ['光纤收发器', '对', 160, 9],
    ['水晶头', '个', 1.2, 480]
  ],
  监控配件: [
    ['半球摄像机 400万', '台', 320, 11],
    ['监控电源 12V', '个', 28, 36],
    ['防雷模块', '个', 75, 18],
    ['立杆支架', '副', 95, 7]
  ],
  电工材料: [
    ['防水接线盒', '个', 12, 85],
    ['LED灯管 1.2米', '支', 18, 140],
    ['空气开关 32A', '个', 36, 42],
    ['铜芯电缆 2.5平方', '米', 3.8, 900]
  ],
  水暖五金: [
    ['防水密封圈', '个', 2.5, 260],
    ['PPR水管 25', '米', 9, 310],
    ['感应水龙头', '个', 185, 12],
    ['304角阀', '个', 22, 64]
  ],
  保洁用品: [
    ['垃圾袋 大号', '包', 15, 200],
    ['洗手液 5升', '桶', 38, 47]
  ],
  工具器械: [
    ['人字梯 3米', '架', 260, 4],
    ['冲击钻', '台', 420, 6],
    ['汽油发电机 3千瓦', '台', 2600, 2]
  ]
}

const types = named(...Object.keys(stock))
const warehouses = named('总仓库', '北门仓库', '保洁物料间')
const units = named('个', '米', '台', '对', '支', '副', '包', '桶', '架')
/** These come back. */
const lentTypes = ['网络配件', '监控配件', '工具器械']

/**
 * For names written in this code: an unknown one fails at once. nameIn is for ids from outside and
 * gives an empty text instead.
 */
const idIn = (list: typeof types, name: string) => list.find((entry) => entry.name === name)!.id
const nameIn = (list: typeof types, id: string) => list.find((entry) => entry.id === id)?.name ?? ''

interface Material extends MaterialRecord {
  /** Those who have had it still see what it was. */
  deleted?: boolean
}

/** What a form says, with the names of what it has chosen. */
const described = ({ price, ...form }: MaterialForm) => ({
  ...form,
  price: Number(price),
  materialTypeName: nameIn(types, form.materialTypeId),
  warehouseName: nameIn(warehouses, form.warehouseId),
  keepingUnitName: departments.find(({ id }) => id === form.keepingUnitId)?.deptName ?? ''
})

export const materials = records<Material>(() =>
  Object.entries(stock).flatMap(([type, rows]) =>
    rows.map(([name, unit, price, currentNum]) => {
      // Code, picture, use and age all follow from the id. With id 5 the code is 6901140, the use
      // 15 and the day offset -35, so a higher id means an older entry.
      const id = newId()
      const keeper = type === '保洁用品' ? '保洁部' : '工程维保部'
      return {
        ...described({
          name,
          code: String(6_901_000 + 28 * Number(id)),
          image: photoAt(300 + Number(id)),
          materialTypeId: idIn(types, type),
          keepingUnitId: departments.find(({ deptName }) => deptName === keeper)!.id,
          warehouseId: type === '保洁用品' ? '3' : '1',
          unit: idIn(units, unit),
          price: `${price}`,
          currentNum
        }),
        id,
        totalUseNum: 3 * Number(id),
        createTime: momentText(dayAt(-20 - 3 * Number(id), '09:30'))
      }
    })
  )
)

export const unitOf = ({ unit }: MaterialRecord) => nameIn(units, unit)

interface Taken {
  materialId: string
  number: number
}

/** Materials have left the store. */
export function countOut(taken: readonly Taken[]) {
  for (const { materialId, number } of taken) {
    const material = found(materials, materialId)
    // Stops at 0 although the whole number is added to the use: taking 8 from a stock of 5 leaves
    // 0 and adds 8.
    material.currentNum = Math.max(material.currentNum - number, 0)
    material.totalUseNum += number
  }
}

/** Refuses to hand out what isn't there. */
export function demandInStock(wanted: readonly Taken[]) {
  for (const { materialId, number } of wanted) {
    // Finds deleted materials too, so a request granted earlier can still be handed out. Nothing
    // is changed here, and the first bad line refuses the whole list.
    const material = found(materials, materialId)
    if (!Number.isInteger(number) || number < 1) throw new Refusal(`${material.name}的数量有误`)
    if (number > material.currentNum) {
      throw new Refusal(`${material.name}库存不足，仅剩${material.currentNum}${unitOf(material)}`)
    }
  }
}

/** What hasn't been deleted since. */
export const onOffer = () => materials.filter(({ deleted }) => !deleted)

interface Query {
  pageNumber: string
  pageSize: string
  searchText?: string
  materialTypeId?: string
  sortName?: string
}

function catalogue(rows: Material[], query: Query) {
  const { searchText = '', materialTypeId, sortName } = query
  // An empty search text matches everything, and a missing category lets all categories through.
  // The filter also makes a new array, so sorting below leaves the order of the stored list alone.
  const wanted = rows.filter(
    ({ name, code, materialTypeId: type }) =>
      (name.includes(searchText) || code.includes(searchText)) && (!materialTypeId || type === materialTypeId)
  )
  // Sorts in descending order, like the numbers below. With any other sortName the rows keep the
  // order they came in.
  if (sortName === 'name') wanted.sort((one, other) => other.name.localeCompare(one.name, 'zh'))
  if (sortName === 'currentNum' || sortName === 'totalUseNum') wanted.sort((one, other) => other[sortName] - one[sortName])
  return pageOf(wanted, query)
}

export const materialOperations = handlers({
  'api/app/material/materialApplyApi/materialList': ({ data }) => catalogue(onOffer(), data),
  'api/app/material/materialTemporaryApplyApi/materialList': ({ data }) =>
    catalogue(
      onOffer().filter(({ materialTypeName }) => lentTypes.includes(materialTypeName)),
      data
    ),
  'api/app/material/materialApi/materialTypeList': () => types,
  'api/app/material/materialApi/materialWarehouseList': () => warehouses,
  'api/app/material/materialApi/baseUnitList': () => units,
  'api/app/material/materialApi/get': ({ data }) => found(onOffer(), data.id, '物资不存在'),
  'api/app/material/materialApi/findByCode'({ data }) {
    const material = onOffer().find(({ code }) => code === data.code)
    if (!material) throw new Refusal('没有该条码的物资')
    return material
  },
  'api/app/material/materialApi/save'({ data: { id, ...form }, user, now }) {
    // Written as not at least 0 so that a price that isn't a number is refused as well: comparing
    // NaN gives false.
    if (!form.code.trim() || !form.name.trim() || !(Number(form.price) >= 0)) throw new Refusal('物资信息不完整')
    if (!Number.isInteger(form.currentNum) || form.currentNum < 0) throw new Refusal('物资数量有误')
    // Compares with what is on offer only, so the code of a deleted material can be used again.
    // Leaving out the same id lets an edited material keep its code.
    if (onOffer().some((material) => material.code === form.code && material.id !== id)) throw new Refusal('物资条码已存在')
    if (id) {
      allow(mayUse(user, 'WUZIGUANLI'))
      Object.assign(found(onOffer(), id, '物资不存在'), described(form))
    } else {
      materials.unshift({ ...described(form), id: newId(), totalUseNum: 0, createTime: momentText(now) })
    }
    return null
  },
  'api/app/material/materialApi/delete'({ data, user }) {
    allow(mayUse(user, 'WUZIGUANLI'))
    // Looked up among what is on offer, so deleting twice is refused the second time.
    found(onOffer(), data.id, '物资不存在').deleted = true
    return null
  }
})
