export type { PageQuery, Query } from './address'
export { followBrowser } from './browserHistory'
export * from './life'
export {
  createScroller,
  onPageScroll,
  onPullDownRefresh,
  onReachBottom,
  provideScroller,
  useScroller
} from './scroller'
export {
  closePages,
  currentTab,
  definePages,
  inForeground,
  openForResult,
  openLayer,
  openPage,
  pageWith,
  pressBack,
  replacePage,
  startOver,
  switchTab,
  topPage,
  type PageLoader,
  type PageTable
} from './stack'
