/*
 * Lays out a map page from fixed numbers and a city table without places. No operation is called,
 * so choosing another period leaves the map's numbers as they are.
 */
import { usePeriod } from '@/shared/figures/choices'
import { figures } from '@/shared/figures/figures'
import { cityTable } from './cards'

/**
 * Object.entries keeps the written order for these keys, so the parts run from 199 down to 9.
 */
const visitors = Object.entries({
  浙江: 199,
  江苏: 176,
  上海: 168,
  安徽: 154,
  江西: 97,
  福建: 88,
  湖北: 73,
  广东: 65,
  山东: 61,
  河南: 58,
  湖南: 52,
  北京: 42,
  河北: 39,
  四川: 31,
  重庆: 29,
  陕西: 27,
  天津: 25,
  辽宁: 24,
  广西: 22,
  山西: 20,
  贵州: 19,
  云南: 18,
  黑龙江: 17,
  吉林: 16,
  海南: 15,
  内蒙古: 14,
  甘肃: 13,
  新疆: 12,
  宁夏: 11,
  青海: 10,
  西藏: 9
})

/** What a map of the visitors' provinces looks like. */
export default figures(() => ({
  title: '游客画像分析',
  dated: true,
  period: usePeriod(),
  sections: [
    {
      title: '游客来源分析',
      provinces: { parts: visitors.map(([name, value]) => ({ name, value })), unit: '人' }
    },
    { table: cityTable('day') }
  ]
}))
