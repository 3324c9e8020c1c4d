export { parseAddress, type PageQuery } from './address'
export { followBrowser } from './browserHistory'
export * from './life'
export { page, type NoQuery, type PageOptions, type PageRoute } from './routes'
export { createScroller, onPageScroll, onPullDownRefresh, onReachBottom, provideScroller, useScroller } from './scroller'
export {
  alivePages,
  bringPagesBack,
  closePages,
  currentTab,
  definePages,
  dropPagesAside,
  fetchAllPages,
  fetchPage,
  forgetPages,
  inForeground,
  learnAllPages,
  openForResult,
  openLayer,
  openPage,
  pagesAside,
  pressBack,
  replacePage,
  startOver,
  startOverMeanwhile,
  switchTab,
  topPage,
  type PageTable
} from './stack'
