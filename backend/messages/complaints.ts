/*
 * Holds the complaints addressed to each handler and answers the customer service calls about
 * them. Listing, feedback and finishing go through complaintsOf, which leaves out finished ones,
 * while the detail call searches the whole list. A listed complaint carries a second, assignment
 * id, and feedback and finishing find it again by that id. The message index draws on the same
 * open complaints, so finishing one removes it there too.
 */
import type { ComplaintAssignment, ComplaintEvent } from '../../src/areas/messages/centre/api'
import { soundAt, videoAt } from '../files.ts'
import { Envelope, handlers, Refusal } from '../handlers.ts'
import { minutesAgo, minuteText } from '../moments.ts'
import { tell } from './notices.ts'
import { accounts, personOf, type Person } from '../people/people.ts'
import { newId, pageOf, records } from '../records.ts'

interface Complaint {
  id: string
  /** Who is to deal with it. */
  handlerId: string
  /** Who complains: a visitor by name, or one of the staff, who hears of the answer. */
  customerName: string
  /**
   * Set by assignComplaint alone. Its presence decides whether an answer is also sent as a notice.
   */
  staffId?: string
  date: Date
  text: string
  voice?: number
  video?: number
  answers: string[]
  read: boolean
  finished: boolean
}

/**
 * What a complaint may override. These fields are spread last, so read: false wins over the
 * default of true.
 */
type Told = Partial<Pick<Complaint, 'voice' | 'video' | 'staffId' | 'read'>>

const complaint = (handler: Person, customerName: string, minutes: number, text: string, told: Told = {}): Complaint => ({
  id: newId(),
  handlerId: handler.id,
  customerName,
  date: minutesAgo(minutes),
  text,
  answers: [],
  read: true,
  finished: false,
  ...told
})

/** Newest first. */
const complaints = records(() => [
  complaint(accounts.manager, '游客刘女士', 26 * 60, '北门排队的人太多，没有人维持秩序，老人站了四十分钟。', { video: 8 }),
  complaint(accounts.manager, '', 30 * 60, '', { voice: 12 }),
  complaint(accounts.manager, '游客吴先生', 50 * 60, '停车场指示牌被树挡住，绕了两圈。', { voice: 20, video: 9 }),
  complaint(accounts.guard, '游客张先生', 24 * 60, '岗亭漏雨，伞都没处放。')
])

/**
 * The filter gives a new array of the same objects, in stored order. That lets readComplaints mark
 * the stored records through it.
 */
export const complaintsOf = ({ id }: Person) => complaints.filter(({ handlerId, finished }) => handlerId === id && !finished)

export function readComplaints(user: Person) {
  for (const complaint of complaintsOf(user)) complaint.read = true
}

/**
 * Goes in at the front with an age of 0 minutes, because the message index takes the first open
 * complaint as the latest.
 */
export function assignComplaint(handler: Person, from: Person, text: string) {
  complaints.unshift(complaint(handler, from.name, 0, text, { staffId: from.id, read: false }))
}

/**
 * The still picture shares the video's name, with mp4 changed to jpg. A missing number gives empty
 * strings.
 */
const filesOf = ({ voice, video }: Complaint) => ({
  videoUrl: video ? videoAt(video) : '',
  videoImg: video ? videoAt(video).replace('mp4', 'jpg') : '',
  voiceUrl: voice ? soundAt(voice) : ''
})

const row = (complaint: Complaint): ComplaintAssignment => ({
  id: `assigned-${complaint.id}`,
  complaintEventId: complaint.id,
  customerName: complaint.customerName,
  assignTime: minuteText(complaint.date),
  eventDescription: complaint.text,
  vioceTime: complaint.voice,
  ...filesOf(complaint)
})

/**
 * videoTime is 6 for a complaint with any video number, and stays undefined without one.
 */
const event = (complaint: Complaint): ComplaintEvent => ({
  customerName: complaint.customerName,
  assignTime: minuteText(complaint.date),
  eventDescription: complaint.text,
  voiceTime: complaint.voice,
  videoTime: complaint.video && 6,
  remark: '',
  ...filesOf(complaint)
})

/** This service tells of a refusal by its code alone. */
const refused = (msg: string) => new Envelope({ data: null, code: 1, msg })
const done = (msg: string) => new Envelope({ data: null, code: 0, msg })

/** The acting user's own, and still open. */
const open = (user: Person, assignment: string) => complaintsOf(user).find((complaint) => row(complaint).id === assignment)

export const complaintOperations = handlers({
  'api/app/customerService/eventList': ({ data, user }) =>
    new Envelope({ data: null, content: pageOf(complaintsOf(user), data).content.map(row) }),
  'api/app/customerService/eventInfo'({ data, user }) {
    // Looks up the complaint's own id, not the assignment id, and includes finished ones, so a
    // handler can still open those.
    const complaint = complaints.find(({ id, handlerId }) => id === data.eventId && handlerId === user.id)
    if (!complaint) throw new Refusal('该事件不存在')
    return new Envelope({ data: event(complaint), code: 0, msg: '' })
  },
  'api/app/customerService/eventFeedback'({ data, user }) {
    const complaint = open(user, data.eventAssignId)
    // An unknown id, another handler's complaint and a finished one all end here with the same
    // message.
    if (!complaint) return refused('该事件已处理完成')
    if (!data.feedbackContent.trim()) return refused('数据不能为空')
    complaint.answers.push(data.feedbackContent)
    // An answer leaves the complaint open, so several can be pushed. Visitors have no staffId and
    // get no notice.
    if (complaint.staffId) {
      const content = `您的投诉有新的回复：${data.feedbackContent}`
      tell(personOf(complaint.staffId), { type: 'SYSTEM', title: '投诉回复', content, subType: '' })
    }
    return done('反馈成功')
  },
  'api/app/customerService/finishEvent'({ data, user }) {
    const complaint = open(user, data.id)
    if (!complaint) return refused('该事件已处理完成')
    complaint.finished = true
    return done('')
  }
})
