/*
 * Takes applications through approval, whatever they ask for. approvalKind registers a kind in a
 * shared map and returns operations bound to that kind's list, while the handlers at the end work
 * across the map. An application is essentially its steps: first the applicant's, then those of
 * approvers and of people sent a copy. Its status isn't stored but worked out from the states of
 * these steps. A decision closes the steps still open, then ends the course or opens steps for the
 * next approvers.
 */
import type { ApprovalDecision, NextTask, TaskList, TaskRef, TaskState } from '../../src/areas/approvals/deciding/api'
import type {
  ApprovalProcess,
  ApprovalRecord,
  ApprovalState,
  ApprovalStatus,
  ApprovalStep,
  ApprovalStepState
} from '../../src/shared/approvals/approvals'
import type { ApprovalModel } from '../../src/core/operations'
import { approvalKinds, approvalModels } from '../../src/shared/approvals/approvalKinds.ts'
import type { NoticeSubjects } from '../../src/shared/notices/notices'
import type { UserRef } from '../../src/shared/people/people'
import { allow, handlers, outdated, Refusal } from '../handlers.ts'
import { hoursAgo, minuteText } from '../moments.ts'
import { tell } from '../messages/notices.ts'
import { people, personNamed, personOf, userRefOf, type Person } from '../people/people.ts'
import { newId, pageOf } from '../records.ts'

interface Step {
  taskId: string
  userId: string
  stepType: ApprovalStep['stepType']
  /**
   * ING waits for an answer, YES and NO are answers and READ marks a copy. CLOSE ends a step
   * without an answer, or, on the first step, withdraws the whole application.
   */
  state: ApprovalStepState
  time?: string
  content?: string
}

/** What somebody applies for and all who take part in it, the applicant first. Each kind adds what is asked for. */
export interface Application {
  id: string
  instanceId: string
  createTime: string
  /**
   * Index 0 has to stay the applicant's START step, as applicantOf, statusOf and takeBack rely on
   * it. Steps are only ever appended here, which also keeps their task ids unique.
   */
  steps: Step[]
}

interface Kind<Row extends Application, Details> {
  model: ApprovalModel
  /** Where notices lead approvers, and the applicant. Whoever has no page for them to lead to isn't told. */
  subjects?: { approver?: NoticeSubjects['WORK']; applicant?: NoticeSubjects['WORK'] }
  /**
   * Held by reference, so the counters and lookups that go through the map of kinds see rows added
   * later.
   */
  applications: Row[]
  /** What the records of this kind tell. */
  detailsOf: (application: Row, applicant: Person) => Details
  /** Whether the application is granted once this person agrees. */
  endsWith: (application: Row, approver: Person) => boolean
  /** What follows from that. */
  onGranted?: (application: Row, now: Date) => void
}

/**
 * Leaves out the functions that take a Row. With them, a kind of a narrower Row couldn't be kept
 * in one map under strict function types, since its functions need fields that a plain Application
 * lacks.
 */
type AnyKind = Pick<Kind<Application, unknown>, 'model' | 'subjects' | 'applications'>

/**
 * Filled by approvalKind, so a kind is counted only once the module that defines it has been
 * loaded. The map keeps the order of registration, and the lists made from it follow that order.
 */
const kinds = new Map<ApprovalModel, AnyKind>()

const nameOf = ({ model }: AnyKind) => approvalKinds[model].name

const applicantOf = ({ steps }: Application) => personOf(steps[0]!.userId)

function tellApprover(kind: AnyKind, userId: string, content: string) {
  const subType = kind.subjects?.approver
  if (subType) tell(personOf(userId), { title: `${nameOf(kind)}审批`, content, subType })
}

function addSteps({ instanceId, steps }: Application, userIds: readonly string[], step: Omit<Step, 'taskId' | 'userId'>) {
  // The length is read before the push, so the id ends in the step's own index: for leave-7 the
  // applicant gets leave-7-0 and the first approver leave-7-1.
  for (const userId of userIds) steps.push({ ...step, userId, taskId: `${instanceId}-${steps.length}` })
}

function begin(model: ApprovalModel, id: string, applicant: Person, date: Date): Application {
  const application: Application = { id, instanceId: `${model}-${id}`, createTime: minuteText(date), steps: [] }
  // The applicant's step starts out as YES, so it never counts as waiting for anybody.
  addSteps(application, [applicant.id], { stepType: 'START', state: 'YES', time: application.createTime })
  return application
}

/** Who was asked or told, and what they have answered so far. */
export type Course = [name: string, state?: ApprovalStepState, content?: string][]

/** An application made some hours ago and what has become of it. */
export function earlier(model: ApprovalModel, id: number, applicant: string, hours: number, course: Course): Application {
  const application = begin(model, String(id), personNamed(applicant), hoursAgo(hours))
  // A name without a state is still waiting and gets no time. Answers follow each other by 0.3
  // hours: in an application made 5 hours ago the first dates from 4.7 hours ago, the second from
  // 4.4. Less than 0.3 hours per answer would put one in the future.
  course.forEach(([name, state = 'ING', content], index) =>
    addSteps(application, [personNamed(name).id], {
      stepType: state === 'READ' ? 'COPY_TASK' : 'APPROVE_TASK',
      state,
      time: state === 'ING' ? undefined : minuteText(hoursAgo(hours - 0.3 * (index + 1))),
      content
    })
  )
  return application
}

/** Those who haven't answered yet needn't any more. */
function closeOpenSteps({ steps }: Application, time: string) {
  // Only ING steps change; answers and copies keep their state and time.
  for (const step of steps) if (step.state === 'ING') Object.assign(step, { state: 'CLOSE', time })
}

/** The applicant has thought better of it. */
export function takeBack(application: Application, time = application.createTime): Application {
  closeOpenSteps(application, time)
  // This state alone makes statusOf report a withdrawal. Answers given before it stay in the
  // steps. The application is changed in place and returned for convenience.
  application.steps[0]!.state = 'CLOSE'
  return application
}

/**
 * The order of the tests ranks the outcomes: withdrawal before refusal, refusal before waiting,
 * and whatever remains is approved. After the applicant's step, YES and ING give ASSESSING, YES
 * and NO give REJECT, YES and READ give APPROVE. No further steps at all would also give APPROVE,
 * which is why apply insists on approvers.
 */
export function statusOf({ steps: [start, ...others] }: Application): ApprovalStatus {
  if (start?.state === 'CLOSE') return 'WITHDRAW'
  if (others.some(({ state }) => state === 'NO')) return 'REJECT'
  return others.some(({ state }) => state === 'ING') ? 'ASSESSING' : 'APPROVE'
}

const statusTexts: Partial<Record<ApprovalStatus, string>> = {
  ASSESSING: '审批中',
  APPROVE: '已通过',
  REJECT: '已驳回',
  WITHDRAW: '已撤回'
}

const stateTexts: Partial<Record<ApprovalStepState, string>> = {
  ING: '审批中',
  YES: '已同意',
  NO: '已驳回',
  READ: '已抄送',
  CLOSE: '已关闭'
}

function shown(step: Step): ApprovalStep {
  const { name: userName, avatar } = personOf(step.userId)
  // CLOSE has two meanings to tell apart: the applicant's step was withdrawn, an approver's merely
  // became unnecessary.
  const isWithdrawn = step.stepType === 'START' && step.state === 'CLOSE'
  return { ...step, userName, avatar, stateComment: (isWithdrawn ? statusTexts.WITHDRAW : stateTexts[step.state]) ?? '' }
}

/** Who decides after this person. */
function leadersOf({ leaderId }: Person): Person[] {
  // Somebody who is their own leader is the top of the chain. Reaching them yields everybody whose
  // post ends in 总经理, which takes in 副总经理 as well.
  const leader = personOf(leaderId)
  // The general manager has a deputy.
  return leader.leaderId === leader.id ? people.filter(({ postName }) => postName.endsWith('总经理')) : [leader]
}

/** Who may be asked first: the leader of the group, and of the department. */
export function firstApprovers(applicant: Person): Person[] {
  const leaders = leadersOf(applicant)
  const [leader] = leaders
  // A leader who answers to person 1 is the last one offered. Otherwise that leader's own leaders
  // are added, so a member of a group can choose between the head of the group and the next level
  // up.
  return leader && leader.leaderId !== '1' ? [...leaders, ...leadersOf(leader)] : leaders
}

const belongs: Record<TaskList, (step: Step) => boolean> = {
  todo: ({ state }) => state === 'ING',
  history: ({ stepType, state }) => stepType === 'APPROVE_TASK' && (state === 'YES' || state === 'NO'),
  copyTask: ({ stepType }) => stepType === 'COPY_TASK'
}

/** The person's part in each application that belongs in the list. */
function tasksIn<Row extends Application>(type: TaskList, applications: Row[], { id }: Person) {
  // Works by step, not by application: somebody asked twice in the same course gets two entries,
  // each with its own task id.
  return applications.flatMap((application) =>
    application.steps.filter((step) => step.userId === id && belongs[type](step)).map((step) => ({ application, step }))
  )
}

/** What approvers do with one kind of application, and what applicants need to make and follow one. */
export function approvalKind<Row extends Application, Details>(kind: Kind<Row, Details>) {
  const { model, subjects, applications, detailsOf, endsWith, onGranted } = kind
  const name = nameOf(kind)
  // The counters, urging and withdrawal find the kind through this entry. A second kind with the
  // same model would take its place there.
  kinds.set(model, kind)

  function recordOf(application: Row, reader: Person): Details & ApprovalRecord & ApprovalState & ApprovalProcess {
    const applicant = applicantOf(application)
    const status = statusOf(application)
    // Only the wording depends on the reader: while an approver who still has to answer sees 待审批,
    // the applicant sees 审批中. The status itself is the same for both.
    const awaited = application.steps.some(({ userId, state }) => userId === reader.id && state === 'ING')
    const statusComment = awaited ? '待审批' : (statusTexts[status] ?? '')
    // The kind's details are spread last, so a field of the same name there replaces the common
    // one.
    return {
      id: application.id,
      status,
      statusComment,
      approvalStatus: status,
      approvalStatusComment: statusComment,
      avatar: applicant.avatar,
      createTime: application.createTime,
      instanceId: application.instanceId,
      approvalUserList: application.steps.map(shown),
      ...detailsOf(application, applicant)
    }
  }

  // All of them are asked at the same time, not one after the other; decide closes the remaining
  // steps once one has answered.
  function ask(application: Application, userIds: readonly string[]) {
    addSteps(application, userIds, { stepType: 'APPROVE_TASK', state: 'ING' })
    for (const id of userIds) tellApprover(kind, id, `${applicantOf(application).name}提交了${name}申请，等待您审批`)
  }

  function tellApplicant(application: Application, content: string) {
    if (!subjects?.applicant) return
    tell(applicantOf(application), {
      title: `${name}申请`,
      content: `您的${name}申请${content}`,
      subType: subjects.applicant,
      applyId: application.id
    })
  }

  // Knowing a task id isn't enough, the step must also belong to the user. Copies are found too,
  // so their readers can open the application through get, while decide turns them away because
  // READ isn't ING.
  function taskOf(user: Person, { taskId }: { taskId: string }) {
    for (const application of applications) {
      const step = application.steps.find((candidate) => candidate.taskId === taskId)
      if (step?.userId === user.id && step.stepType !== 'START') return { application, step }
    }
    throw new Refusal('您没有这个审批任务')
  }

  /** Starts the course of a new application. The kind adds what is asked for and keeps it. */
  function apply(applicant: Person, approvers: readonly string[], now: Date): Application {
    // Without approvers no step would be open, and statusOf would call the application approved at
    // once.
    if (!approvers.length) throw new Refusal('请选择审批人')
    const application = begin(model, newId(), applicant, now)
    ask(application, approvers)
    return application
  }

  function myTaskList({ data, user }: { data: { type: TaskList; pageNumber: string; pageSize: string }; user: Person }) {
    const page = pageOf(tasksIn(data.type, applications, user), data)
    // recordOf describes the application as a whole, so the id of the reader's own step has to be
    // added for them to act on it.
    const content = page.content.map(({ application, step: { taskId } }) => ({ ...recordOf(application, user), taskId }))
    return { ...page, content }
  }

  function get({ data, user }: { data: TaskRef; user: Person }): Details & ApprovalRecord & ApprovalState & TaskState {
    const { application, step } = taskOf(user, data)
    // isLastNode uses the same endsWith test as decide, so what is announced here matches what
    // agreeing will do. A copy counts as complete.
    const state = { complete: step.state !== 'ING', stepType: step.stepType, isLastNode: endsWith(application, user) }
    return { ...recordOf(application, user), ...state }
  }

  const findNextUsers = ({ user }: { user: Person }): UserRef[] => leadersOf(user).map(userRefOf)

  function decide({ data, user, now }: { data: ApprovalDecision; user: Person; now: Date }): NextTask {
    const { application, step } = taskOf(user, data)
    allow(application.instanceId === data.instanceId, outdated)
    // The step is no longer open, either because the applicant withdrew or because the course went
    // on without this person.
    if (step.state !== 'ING') throw new Refusal(statusOf(application) === 'WITHDRAW' ? '申请人已撤回' : '已有同事审批')
    const time = minuteText(now)
    Object.assign(step, { state: data.taskOperate, time, content: data.comment })
    // Where several were asked, the first answer counts.
    closeOpenSteps(application, time)
    // Copies are READ from the start and so never hold up the status. They are added after a
    // refusal too.
    addSteps(application, data.copyUser, { stepType: 'COPY_TASK', state: 'READ', time })

    if (data.taskOperate === 'NO') {
      tellApplicant(application, '被驳回')
    } else if (endsWith(application, user)) {
      // The answer is already stored and the other steps are closed, so the kind's own code finds
      // the application approved when it runs.
      onGranted?.(application, now)
      tellApplicant(application, '已通过')
    } else {
      // Has to come after closeOpenSteps, which would otherwise close the new steps as well. When
      // nobody was chosen, the user's direct leader alone is asked.
      ask(application, data.approver.length ? data.approver : [user.leaderId])
    }

    // Offers the first task of this kind that still waits for the user; both ids are undefined
    // when none is left.
    const next = tasksIn('todo', applications, user)[0]
    return { nextApplyId: next?.application.id, nextTaskId: next?.step.taskId }
  }

  /** A page of the reader's own records: what they have applied for, unless another list is meant. */
  function ownList(
    page: { pageNumber: string; pageSize: string },
    reader: Person,
    belongs: (application: Row) => boolean = isMadeBy(reader)
  ) {
    // Filtering comes before paging, so pages are filled from matching rows only, and records are
    // built just for the rows on the page.
    const { content, ...totals } = pageOf(applications.filter(belongs), page)
    return { ...totals, content: content.map((application) => recordOf(application, reader)) }
  }

  // By default approvers and people sent a copy may read it as well as the applicant. An unknown
  // id and a record the reader has no part in get the same refusal.
  function ownRecord(id: string, reader: Person, belongs: (application: Row) => boolean = takesPart(reader)) {
    const application = applications.find((candidate) => candidate.id === id && belongs(candidate))
    if (!application) throw new Refusal('没有这条申请记录')
    return recordOf(application, reader)
  }

  return { recordOf, apply, myTaskList, get, findNextUsers, decide, ownList, ownRecord }
}

const countTodos = (applications: Application[], user: Person) => tasksIn('todo', applications, user).length

/** What of each kind waits for a person. */
export const approvalCounters = Object.fromEntries(
  approvalModels.map((model) => [model, (user: Person) => countTodos(kinds.get(model)?.applications ?? [], user)])
)

/** The kinds that the to-do list leads to. */
const listed = () => [...kinds.values()].filter(({ model }) => !('apart' in approvalKinds[model]))

/** What waits for a person's decision there. */
export const openTasksOf = (user: Person) =>
  listed().flatMap((kind) =>
    tasksIn('todo', kind.applications, user).map(({ application }) => ({
      id: application.instanceId,
      model: kind.model,
      kind: `${nameOf(kind)}审批`,
      applicant: applicantOf(application).name
    }))
  )

/** How many there are of each kind, leaving out kinds without any. */
const countKinds = (shown: AnyKind[], count: (applications: Application[]) => number) =>
  shown
    .map((kind) => ({ approvalModel: kind.model, name: `${nameOf(kind)}审批`, number: count(kind.applications) }))
    .filter(({ number }) => number > 0)

/**
 * Compares the Person objects themselves, not their ids, so a copy of a person would match
 * nothing.
 */
const isMadeBy = (user: Person) => (application: Application) => applicantOf(application) === user

export const takesPart = (user: Person) => (application: Application) =>
  application.steps.some(({ userId }) => userId === user.id)

/** What the user has applied for and may still change their mind about. */
function ownOpen(user: Person, isWanted: (application: Application) => boolean) {
  for (const kind of kinds.values()) {
    // Looks at the first wanted application of each kind and accepts it only while it is being
    // assessed. If no kind has one, the request is refused as outdated.
    const application = kind.applications.filter(isMadeBy(user)).find(isWanted)
    if (application && statusOf(application) === 'ASSESSING') return { kind, application }
  }
  throw new Refusal(outdated)
}

export const approvals = handlers({
  'api/app/approval/commonApi/getToDoMatter'({ user }) {
    const children = countKinds(listed(), (applications) => countTodos(applications, user))
    return { children, total: children.reduce((total, { number }) => total + number, 0) }
  },
  'api/app/approval/commonApi/getApprovalNumberByType'({ data: { approvalModel: type }, user }) {
    // Other types name a task list and count the user's steps in it. mySubmit counts applications
    // the user has made, and only in kinds marked as having records of their own.
    if (type !== 'mySubmit') return countKinds(listed(), (applications) => tasksIn(type, applications, user).length)
    const withRecords = [...kinds.values()].filter(({ model }) => approvalKinds[model].own)
    return countKinds(withRecords, (applications) => applications.filter(isMadeBy(user)).length)
  },
  'api/app/approval/commonApi/urging'({ data: { taskId }, user }) {
    // A step answered in the meantime no longer matches, so urging it ends in the refusal of
    // ownOpen instead of a notice.
    const isUrged = (step: Step) => step.taskId === taskId && step.state === 'ING'
    const { kind, application } = ownOpen(user, ({ steps }) => steps.some(isUrged))
    const urged = application.steps.find(isUrged)
    if (urged) tellApprover(kind, urged.userId, `${user.name}催您审批${nameOf(kind)}申请`)
    return null
  },
  'api/app/approval/commonApi/withdraw'({ data: { instanceId }, user, now }) {
    // Without the time given here, the closed steps would bear the time of the application's
    // creation. Closing them also takes the application off the approvers' to-do lists.
    takeBack(ownOpen(user, (own) => own.instanceId === instanceId).application, minuteText(now))
    return null
  }
})
