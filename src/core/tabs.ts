/**
 * Tabs whose paths `src/main.ts` registers with the pages, handing the first to `followBrowser` as
 * well, so the order of entries matters.
 */
export const tabs = [
  { text: '消息', path: 'pages/massage/messageindex', icon: 'messages', iconOn: 'messagesOn', badge: 'messages' },
  { text: '工作台', path: 'pages/work/workIndex', icon: 'workbench', iconOn: 'workbenchOn', badge: 'workbench' },
  { text: '通讯录', path: 'pages/addressBook/addressBookIndex', icon: 'contacts', iconOn: 'contactsOn', badge: undefined },
  { text: '资讯', path: 'pages/news/newsIndex', icon: 'news', iconOn: 'newsOn', badge: undefined }
] as const
