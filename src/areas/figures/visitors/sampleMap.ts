import { figures } from '@/shared/figures/figures'

const visitors = {
  浙江: 199,
  江苏: 176,
  上海: 168,
  安徽: 154,
  江西: 97,
  福建: 88,
  湖北: 73,
  广东: 65,
  山东: 61,
  北京: 42,
  四川: 31,
  西藏: 9
}

/** What a map of the visitors' provinces looks like. */
export default figures(() => ({
  title: '游客画像分析',
  dated: true,
  sections: [
    {
      title: '游客来源分析',
      provinces: { parts: Object.entries(visitors).map(([name, value]) => ({ name, value })), unit: '人' }
    }
  ]
}))
