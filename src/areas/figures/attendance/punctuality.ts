import { peopleLists, shifts } from './peopleLists'

/** Who came on time, who late, and who left early. */
export default peopleLists([
  { name: '正常上班', type: 'NORMAL', tell: shifts },
  { name: '迟到人数', type: 'BELATE', tell: (user) => ({ ...shifts(user), end: user.durationComment, state: 'amiss' }) },
  { name: '早退人数', type: 'EARLYOUT', tell: (user) => ({ ...shifts(user), end: user.durationComment, state: 'amiss' }) }
])
