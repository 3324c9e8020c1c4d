export type { PageQuery } from './address'
export { followBrowser } from './browserHistory'
export * from './life'
export { page, type NoQuery, type PageOptions, type PageRoute } from './routes'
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
  learnAllPages,
  openForResult,
  openLayer,
  openPage,
  pressBack,
  replacePage,
  startOver,
  switchTab,
  topPage,
  type PageTable
} from './stack'
