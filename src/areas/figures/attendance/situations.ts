/*
 * Hands peopleLists the kinds of people on a day, some with a tell that turns a user into details
 * of the row.
 */
import { peopleLists, shifts } from './peopleLists'

/** Who works on a day, who doesn't, and why. */
export default peopleLists([
  { name: '排班人数', type: 'SCHEDULING', tell: shifts },
  { name: '上班打卡', type: 'CLOCKIN', tell: shifts },
  { name: '待打卡数', type: 'WAITCLOCKIN' },
  { name: '请假人数', type: 'LEAVE', tell: ({ leaveTypeName }) => ({ end: leaveTypeName, status: undefined }) },
  {
    name: '调班人数',
    type: 'CHANGE',
    // The empty defaults keep the word "undefined" out of the line.
    tell: ({ toUserName = '', toUserDeptName = '' }) => ({ lines: [`换班：${toUserName} ${toUserDeptName}`] })
  },
  { name: '无班打卡', type: 'NOSCHEDULING' }
])
