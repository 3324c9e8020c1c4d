/** Our names of the icons and where each comes from: `set:icon` of the installed icon sets. */
export const icons = {
  // finding one's way
  back: 'ph:caret-left-bold',
  previous: 'solar:alt-arrow-left-linear',
  next: 'solar:alt-arrow-right-linear',
  up: 'solar:alt-arrow-up-linear',
  down: 'solar:alt-arrow-down-linear',
  close: 'solar:close-linear',
  more: 'ph:dots-three-bold',
  help: 'solar:question-circle-linear',
  history: 'solar:history-linear',
  settings: 'solar:tuning-2-linear',
  list: 'solar:hamburger-menu-linear',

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
  filter: 'solar:filter-linear',
  sort: 'solar:sort-vertical-linear',
  switch: 'solar:transfer-horizontal-linear',
  scan: 'solar:scanner-linear',
  qrCode: 'solar:qr-code-linear',

  // acting on a record
  plus: 'solar:add-linear',
  plusCircle: 'solar:add-circle-linear',
  minus: 'solar:minus-linear',
  minusCircle: 'solar:minus-circle-linear',
  edit: 'solar:pen-linear',
  trash: 'solar:trash-bin-minimalistic-linear',
  copy: 'solar:copy-linear',
  share: 'solar:square-share-line-linear',
  download: 'solar:download-minimalistic-linear',
  refresh: 'solar:refresh-linear',
  star: 'solar:star-linear',
  starOn: 'solar:star-bold',

  // telling
  check: 'solar:check-linear',
  checkCircle: 'solar:check-circle-linear',
  checkCircleOn: 'solar:check-circle-bold',
  closeCircle: 'solar:close-circle-linear',
  closeCircleOn: 'solar:close-circle-bold',
  info: 'solar:info-circle-linear',
  warning: 'solar:danger-circle-linear',
  bell: 'solar:bell-linear',

  // signing in
  phone: 'solar:smartphone-linear',
  lock: 'solar:lock-keyhole-minimalistic-linear',
  eye: 'solar:eye-linear',
  eyeClosed: 'solar:eye-closed-linear',
  face: 'solar:face-scan-circle-linear',
  signOut: 'solar:logout-2-linear',

  // people, times and places
  user: 'solar:user-rounded-linear',
  users: 'solar:users-group-two-rounded-linear',
  call: 'solar:phone-calling-rounded-linear',
  hangUp: 'solar:end-call-rounded-bold',
  calendar: 'solar:calendar-minimalistic-linear',
  clock: 'solar:clock-circle-linear',
  pin: 'solar:map-point-linear',
  locate: 'solar:gps-linear',
  map: 'solar:map-linear',
  layers: 'solar:layers-linear',
  route: 'solar:routing-2-linear',

  // pictures, sound and words
  camera: 'solar:camera-linear',
  cameraAdd: 'solar:camera-add-linear',
  cameraTurn: 'solar:camera-rotate-linear',
  image: 'solar:gallery-linear',
  video: 'solar:videocamera-linear',
  play: 'solar:play-bold',
  pause: 'solar:pause-bold',
  microphone: 'solar:microphone-linear',
  microphoneOff: 'solar:microphone-off-linear',
  speaker: 'solar:volume-loud-linear',
  voice: 'ph:wifi-high-bold',
  keyboard: 'solar:keyboard-linear',
  smile: 'solar:smile-circle-linear',
  file: 'solar:document-text-linear',
  send: 'solar:plane-3-linear'
} as const

export type IconName = keyof typeof icons
