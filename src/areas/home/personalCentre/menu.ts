import type { Address } from '@/core/navigation'
import type { CounterKey } from '@/core/operations'

/** What the user has done with articles, in the order of the tabs that show them. */
export const articleList = [
  { text: '收藏', icon: 'star', count: 'chapterCollectionNum' },
  { text: '点赞', icon: 'praise', count: 'chapterPraiseNum' },
  { text: '评论', icon: 'comments', count: 'chapterCommentNum' },
  { text: '转发', icon: 'share', count: 'chapterShareNum' }
] as const

interface MenuRow {
  text: string
  icon: string
  path: Address
  /** Lights a dot while there is something new. */
  badge?: CounterKey
  /** Staff of other companies see it, too. */
  forExternals?: boolean
}

/** The personal functions, in groups. */
export const menu = [
  [
    { text: '每日步数', icon: 'steps', path: '/pages/mine/mineList/step/step', forExternals: true },
    { text: '考核评估', icon: 'assessment', path: '/pages/mine/mineList/personalAbility/personalAbility' },
    { text: '我的排班', icon: 'schedule', path: '/pages/mine/mineList/waitWork/waitWork' },
    { text: '游客服务', icon: 'visitorService', path: '/pages/mine/mineList/service/service', badge: 'touristServicesNum' }
  ],
  [
    {
      text: '问题反馈',
      icon: 'feedback',
      path: '/pages/mine/mineList/feedback/feedback',
      badge: 'feedbackNum',
      forExternals: true
    },
    { text: '设置', icon: 'setting', path: '/pages/mine/mineList/setting/setting', forExternals: true },
    {
      text: '系统版本',
      icon: 'version',
      path: '/pages/mine/mineList/systemVersion/systemVersion',
      badge: 'versionNum',
      forExternals: true
    }
  ]
] satisfies MenuRow[][]
