/*
 * Lets departments read, question and accept their quality score sheets. A doubt from the
 * department turns a PUBLISHED sheet into TO_BE_ANSWERED, the sender's answers bring it back once
 * no doubt is without one, and acceptance by the head makes it RECEIVED, after which openSheet
 * refuses changes. Doubts and acceptances share one list, told apart by isAccept. Totals and score
 * aren't stored: shown works them out from the deductions, the bonus and the present size of the
 * department. Each change also notifies the other side through tellOf.
 */
import type { ScoreSheet, SheetDoubt, SheetRow, SheetStatus } from '../../src/areas/checks/scoreSheets/api'
import { arrImage } from '../../src/core/text.ts'
import { chance } from '../chance.ts'
import { allow, handlers } from '../handlers.ts'
import { hoursAgo, momentText } from '../moments.ts'
import { tell } from '../messages/notices.ts'
import { departments, people, personNamed, personOf, type Person } from '../people/people.ts'
import { photoAt } from '../photos.ts'
import { found, newId, numberAt, pageOf, records } from '../records.ts'

interface Words {
  userId: string
  time: string
  content: string
  image: string
}

/**
 * Also stands for an acceptance: isAccept is true then, and text, image and answers are empty.
 */
interface Doubt extends Words {
  id: string
  isAccept: boolean
  answers: Words[]
}

interface Sheet {
  id: string
  userId: string
  deptId: string
  time: string
  status: SheetStatus
  /**
   * The order matters, because shown takes them apart by position.
   */
  deductions: [inspect: number, complaint: number, rectification: number, other: number]
  bonusPoint: number
  doubts: Doubt[]
}

const statusTexts: Record<SheetStatus, string> = { PUBLISHED: '未接收', TO_BE_ANSWERED: '待回复', RECEIVED: '已接收' }

const words = (name: string, hours: number, content: string, image = ''): Words => ({
  userId: personNamed(name).id,
  time: momentText(hoursAgo(hours)),
  content,
  image
})

/** Newest first. */
const sheets = records(() => {
  const month = 30 * 24
  // Counts across all the sheets made here, because replyMessage finds a sheet by the id of a
  // doubt alone. Counting anew for each sheet would lead it to the wrong one.
  let doubtId = 0
  const sheet = (
    from: string,
    department: string,
    hours: number,
    status: SheetStatus,
    doubts: Omit<Doubt, 'id'>[] = []
  ): Sheet => ({
    id: newId(),
    userId: personNamed(from).id,
    deptId: departments.find(({ deptName }) => deptName === department)!.id,
    time: momentText(hoursAgo(hours)),
    status,
    deductions: [0, 1, 2, 3].map((kind) => Math.floor(chance(hours, kind) * (kind === 3 ? 3 : 12))) as Sheet['deductions'],
    bonusPoint: Math.floor(chance(hours, 9) * 4),
    doubts: doubts.map((doubt) => ({ id: `${(doubtId += 1)}`, ...doubt }))
  })
  const doubt = (said: Words, ...answers: Words[]) => ({ ...said, isAccept: false, answers })
  const accepted = (name: string, hours: number) => ({ ...words(name, hours, ''), isAccept: true, answers: [] })
  return [
    sheet('林静', '安保部', 20, 'PUBLISHED', [
      doubt(
        words('周立', 16, '12月18日的投诉是停车场收费引起的，不应计入安保部。', photoAt(31)),
        words('林静', 12, '已与客服核对，该投诉改记车辆运营部，下月补回。')
      )
    ]),
    sheet('李清', '保洁部', 22, 'TO_BE_ANSWERED', [
      doubt(words('汪秀英', 4, '检查扣分里有一项已在当天整改，请核实。', `${photoAt(32)},${photoAt(33)}`))
    ]),
    sheet('李清', '票务部', 23, 'PUBLISHED'),
    ...[1, 2, 3].map((months) => sheet('林静', '安保部', months * month, 'RECEIVED', [accepted('李清', months * month - 30)])),
    ...[1, 2, 3].map((months) =>
      sheet('李清', '保洁部', months * month + 2, 'RECEIVED', [accepted('汪秀英', months * month - 20)])
    )
  ]
})

/** The more people, the less each deduction weighs. */
const shareOf = (members: number) => Math.min(1 + Math.max(0, Math.ceil((members - 50) / 100)), 6)

/**
 * To one decimal: 3.666 becomes 3.7.
 */
const rounded = (value: number) => Math.round(value * 10) / 10

const isSender = ({ userId }: Sheet, { id }: Person) => userId === id
const isFor = ({ deptId }: Sheet, user: Person) => user.deptId === deptId
/**
 * A head is whoever has the first person in people as leader, so that list can't be reordered
 * freely.
 */
const isHead = ({ leaderId }: Person) => leaderId === people[0]!.id
/**
 * Undefined for a department in which nobody reports to that first person.
 */
const headOf = ({ deptId }: Sheet) => people.find((person) => person.deptId === deptId && isHead(person))

const shownWords = ({ userId, time: createTime, content, image }: Words) => {
  const { avatar, name: createUserName } = personOf(userId)
  return { avatar, createUserName, createTime, content, image, images: arrImage(image) }
}

const shownDoubt = ({ id, isAccept, answers, ...said }: Doubt): SheetDoubt => ({
  id,
  isAccept,
  name: personOf(said.userId).name,
  ...shownWords(said),
  messages: answers.map(shownWords)
})

function shown(sheet: Sheet, user: Person): ScoreSheet {
  const { id, status, time: createTime, deductions, bonusPoint, deptId } = sheet
  const [inspectDeduction, complaintDeduction, rectificationDeduction, otherDeduction] = deductions
  const { deptName } = departments.find((department) => department.id === deptId)!
  const deptMemberNumber = people.filter((person) => person.deptId === deptId).length
  const subtotalDeduction = deductions.reduce((sum, deduction) => sum + deduction, 0)
  // With a subtotal of 13, a bonus of 2 and 160 members, the share is 1 + ceil(110 / 100) = 3, so
  // 11 / 3 gives 3.7 and a score of 96.3. Up to 50 members the share is 1, and from 451 on it
  // stays at 6. A bonus above the subtotal makes the total negative and the score more than 100.
  const totalDeduction = rounded((subtotalDeduction - bonusPoint) / shareOf(deptMemberNumber))
  return {
    id,
    status,
    createTime,
    deptName,
    deptMemberNumber,
    bonusPoint,
    subtotalDeduction,
    totalDeduction,
    inspectDeduction,
    complaintDeduction,
    rectificationDeduction,
    otherDeduction,
    title: `${deptName}${createTime.slice(0, 7)}质量考核评分`,
    code: numberAt('KH', createTime, id),
    statusComment: statusTexts[status],
    createUserName: personOf(sheet.userId).name,
    score: rounded(100 - totalDeduction),
    isManager: isFor(sheet, user) && isHead(user),
    replies: sheet.doubts.map(shownDoubt)
  }
}

/**
 * The subType depends on the side that reads it: the one ending in MANAGER goes to the sender of
 * the sheet, the other to the department.
 */
function tellOf(
  reader: Person,
  { id }: Sheet,
  subType: 'DEPT_ASSESSMENT_SCORE' | 'DEPT_ASSESSMENT_SCORE_MANAGER',
  content: string
) {
  tell(reader, { title: '考核评分', content, subType, applyId: id })
}

const sheetWith = (id: string) => found(sheets, id, '评分表不存在')

/**
 * The way to a sheet for handlers that change it. Those that merely read use sheetWith, so a
 * received sheet can still be opened.
 */
function openSheet(id: string) {
  const sheet = sheetWith(id)
  allow(sheet.status !== 'RECEIVED', '该部门已确认接收评分')
  return sheet
}

export const scoreSheetOperations = handlers({
  'api/app/inspect/departmentQualityAssessmentScoreApi/list'({ data, user }) {
    const { replyStatus, keyWord = '', startTime, endTime } = data
    // Status and day are on the stored sheet and are filtered first; title, code and the sender's
    // name exist only after shown, so the keyword has to wait. Sent and received sheets are paged
    // separately, with the same page request.
    const wanted = (some: Sheet[]) => {
      const rows = some
        .filter(({ status, time }) => {
          const day = time.slice(0, 10)
          return (!replyStatus || status === replyStatus) && (!startTime || startTime <= day) && (!endTime || day <= endTime)
        })
        .map((sheet): SheetRow => shown(sheet, user))
        .filter(({ title, code, createUserName }) => `${title}${code}${createUserName}`.includes(keyWord))
      return pageOf(rows, data)
    }
    const received = wanted(sheets.filter((sheet) => isFor(sheet, user)))
    const sent = sheets.filter((sheet) => isSender(sheet, user))
    // show looks at the sent sheets before filtering, so it stays true when a search finds none of
    // them.
    return { show: sent.length > 0, send: wanted(sent), accept: received, normal: received }
  },
  'api/app/inspect/departmentQualityAssessmentScoreApi/getAssessmentScore'({ data, user }) {
    const sheet = sheetWith(data.id)
    allow(isFor(sheet, user) || isSender(sheet, user))
    return shown(sheet, user)
  },
  'api/app/inspect/departmentQualityAssessmentScoreApi/accept'({ data, user, now }) {
    const sheet = openSheet(data.id)
    // Anyone in the department may read and question the sheet, but accepting takes its head.
    // Unanswered doubts don't prevent it.
    allow(isFor(sheet, user) && isHead(user))
    sheet.status = 'RECEIVED'
    const said = { userId: user.id, time: momentText(now), content: '', image: '' }
    sheet.doubts.push({ id: newId(), ...said, isAccept: true, answers: [] })
    tellOf(personOf(sheet.userId), sheet, 'DEPT_ASSESSMENT_SCORE_MANAGER', `${user.deptName}已确认接收考核评分`)
    return null
  },
  'api/app/inspect/departmentQualityAssessmentScoreApi/reply'({ data, user, now }) {
    const { assessmentScoreId, content, image } = data
    const sheet = openSheet(assessmentScoreId)
    allow(isFor(sheet, user))
    allow(Boolean(content.trim() || image), '反馈内容不能为空')
    sheet.status = 'TO_BE_ANSWERED'
    const said = { userId: user.id, time: momentText(now), content, image }
    sheet.doubts.push({ id: newId(), ...said, isAccept: false, answers: [] })
    tellOf(personOf(sheet.userId), sheet, 'DEPT_ASSESSMENT_SCORE_MANAGER', `${user.name}对考核评分提出疑问，请回复`)
    return null
  },
  'api/app/inspect/departmentQualityAssessmentScoreApi/replyMessage'({ data, user, now }) {
    const { replyId, content, image } = data
    // The request names just the doubt, so the sheet has to be found through it before its status
    // and sender can be checked.
    const sheet = openSheet(sheets.find(({ doubts }) => doubts.some(({ id }) => id === replyId))?.id ?? '')
    allow(isSender(sheet, user))
    allow(Boolean(content.trim() || image), '回复内容不能为空')
    const doubt = found(sheet.doubts, replyId)
    doubt.answers.push({ userId: user.id, time: momentText(now), content, image })
    // One answer per doubt is enough; with two unanswered doubts, the first answer leaves the
    // status alone. Acceptances never get answers, but they come with RECEIVED, which openSheet
    // has refused by now.
    if (sheet.doubts.every(({ answers }) => answers.length)) sheet.status = 'PUBLISHED'
    // The Set keeps a head who raised the doubt from being told twice, as long as both lookups
    // give the same object. A missing head is skipped in the loop.
    const readers = new Set([personOf(doubt.userId), headOf(sheet)])
    for (const reader of readers)
      if (reader) tellOf(reader, sheet, 'DEPT_ASSESSMENT_SCORE', `${user.name}回复了对考核评分的疑问`)
    return null
  }
})
