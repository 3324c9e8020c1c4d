/*
 * Turns a table of goods into material records with ids, codes and photos, and answers the paged
 * search over them.
 */
import type { MaterialRecord } from '../../src/shared/materials/materials'
import { handlers } from '../handlers.ts'
import { photoAt } from '../photos.ts'
import { newId, pageOf, records } from '../records.ts'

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
  ]
}

/**
 * Requisitions look materials up by name, so a row renamed in the table must be renamed there too.
 */
export const materials = records<MaterialRecord>(() =>
  Object.entries(stock).flatMap(([materialTypeName, rows]) =>
    rows.map(([name, unit, price, currentNum]) => {
      // One id per row, used several times below, so it has to be numeric text: an id of 1 gives
      // the code 6901028 and a total use of 3.
      const id = newId()
      return {
        id,
        name,
        code: String(6_901_000 + 28 * Number(id)),
        image: photoAt(300 + Number(id)),
        materialTypeName,
        keepingUnitName: materialTypeName === '保洁用品' ? '保洁部' : '工程维保部',
        unit,
        price,
        currentNum,
        totalUseNum: 3 * Number(id)
      }
    })
  )
)

export const materialOperations = handlers({
  'api/app/material/materialApplyApi/materialList'({ data }) {
    const { searchText = '' } = data
    // Either name or code may contain the text. Case counts, so "led" doesn't find LED灯管. The
    // filter runs before pageOf, so pages are cut from the matches alone.
    return pageOf(
      materials.filter(({ name, code }) => name.includes(searchText) || code.includes(searchText)),
      data
    )
  }
})
