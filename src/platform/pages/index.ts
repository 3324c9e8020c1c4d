export type { PageQuery, Query } from './address'
export { followBrowser } from './browserHistory'
export * from './life'
export { onPageScroll, onPullDownRefresh, onReachBottom, provideScroller, useScroller } from './scroller'
export {
  closePages,
  currentTab,
  definePages,
  inForeground,
  openForResult,
  openPage,
  pageMotion,
  pressBack,
  replacePage,
  startOver,
  switchTab,
  topPage,
  type PageLoader,
  type PageTable
} from './stack'
