/** Our names of the icons and where each comes from: `set:icon` of the installed icon sets. */
export const icons = {
  // finding one's way
  back: 'ph:caret-left-bold',
  previous: 'solar:alt-arrow-left-linear',
  next: 'solar:alt-arrow-right-linear',
  up: 'solar:alt-arrow-up-linear',
  down: 'solar:alt-arrow-down-linear',
  downOn: 'solar:alt-arrow-down-bold',
  close: 'solar:close-linear',
  more: 'ph:dots-three-bold',
  help: 'solar:question-circle-linear',
  history: 'solar:history-linear',
  settings: 'solar:tuning-2-linear',
  list: 'solar:hamburger-menu-linear',
  checklist: 'solar:checklist-minimalistic-linear',

  // tab bar
  messages: 'solar:chat-round-dots-linear',
  messagesOn: 'solar:chat-round-dots-bold',
  workbench: 'solar:widget-5-linear',
  workbenchOn: 'solar:widget-5-bold',
  contacts: 'solar:users-group-rounded-linear',
  contactsOn: 'solar:users-group-rounded-bold',
  news: 'solar:notebook-linear',
  newsOn: 'solar:notebook-bold',

  // finding and ordering
  search: 'solar:magnifier-linear',
  switch: 'solar:transfer-horizontal-linear',
  scan: 'solar:scanner-linear',
  barcode: 'solar:barcode-linear',

  // acting on a record
  plus: 'solar:add-linear',
  minus: 'ph:minus',
  plusCircle: 'solar:add-circle-linear',
  addPerson: 'solar:user-plus-linear',
  minusCircle: 'solar:minus-circle-linear',
  edit: 'solar:pen-linear',
  trash: 'solar:trash-bin-minimalistic-linear',
  download: 'solar:download-minimalistic-linear',
  refresh: 'solar:refresh-linear',

  // telling
  checkCircle: 'solar:check-circle-linear',
  checkCircleOn: 'solar:check-circle-bold',
  closeCircle: 'solar:close-circle-linear',
  closeCircleOn: 'solar:close-circle-bold',
  warning: 'solar:danger-circle-linear',

  // signing in
  phone: 'solar:smartphone-linear',
  lock: 'solar:lock-keyhole-minimalistic-linear',
  eye: 'solar:eye-linear',
  eyeClosed: 'solar:eye-closed-linear',
  face: 'solar:face-scan-circle-linear',

  // people, times and places
  user: 'solar:user-rounded-linear',
  call: 'solar:phone-calling-rounded-linear',
  star: 'solar:star-linear',
  starOn: 'solar:star-bold',
  like: 'solar:like-linear',
  likeOn: 'solar:like-bold',
  comment: 'solar:chat-round-line-linear',
  calendar: 'solar:calendar-minimalistic-linear',
  clock: 'solar:clock-circle-linear',
  pin: 'solar:map-point-linear',
  locate: 'solar:gps-linear',
  map: 'solar:map-linear',

  // pictures, sound and words
  camera: 'solar:camera-linear',
  cameraAdd: 'solar:camera-add-linear',
  image: 'solar:gallery-linear',
  video: 'solar:videocamera-linear',
  play: 'solar:play-bold',
  pause: 'solar:pause-bold',
  stop: 'solar:stop-bold',
  fullScreen: 'ph:corners-out-bold',
  microphone: 'solar:microphone-linear',
  keyboard: 'solar:keyboard-linear',
  erase: 'solar:backspace-linear',
  voice: 'ph:wifi-high-bold',
  file: 'solar:document-text-linear'
} as const

/**
 * The union of the keys of `icons`, so a new entry there can be used at once, and renaming or
 * removing one becomes a type error wherever the old name is written out, as in the `icon` of a
 * `Fact`. It takes our name and not the set's: `'back'` fits, `'ph:caret-left-bold'` doesn't. The
 * keys of `functionIcons` are no part of it, since they sit one level deeper under their colours;
 * a name found in both, such as `star` or `more`, stands for a different picture in each. The type
 * is gone at run time, so a name that arrives as plain data has to be checked before it is used as
 * one.
 */
export type IconName = keyof typeof icons
