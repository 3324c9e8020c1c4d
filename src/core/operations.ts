/**
 * The contract with the back end: every operation by its path, with its method, what it takes and what it answers.
 * Each area adds its own, in the api.ts beside its pages; the local back end has to answer them all.
 */
export interface Operations {
  'api/app/user/public/login/account': Post<LoginData, SignInAnswer>
  'api/app/user/logout': Post<Nothing, null>
  'api/app/functions/functionsApi/getWorkbenchMessageTotal': Get<Nothing, WorkbenchCounters>
}

export type Nothing = Record<string, never>
/** Some take a bare text. */
type Takable = object | string

/** What stands in the reply beside `data`, `Beside`, is nothing for most. */
export interface Get<Takes extends Takable, Answers, Beside = unknown> {
  method: 'GET'
  takes: Takes
  answers: Answers
  beside: Beside
}

/** Idempotent: it can be sent again without harm. */
export interface Post<Takes extends Takable, Answers, Beside = unknown> {
  method: 'POST'
  takes: Takes
  answers: Answers
  beside: Beside
}

type Call = Get<Takable, unknown> | Post<Takable, unknown>

/** Does something with a record that can't be done twice, as taking it to its next step. Sent with `getOnce` or `postOnce`. */
export type Once<Operation extends Call> = Omit<Operation, 'method'> & { method: `${Operation['method']} ONCE` }

/**
 * Makes a record, which the user then finds in the list. Sent twice there would be two: `draft.send` sees to that. Some
 * that also take a record on are `Once`, too.
 */
export type Makes<List extends string, Operation extends { method: 'POST' | 'POST ONCE' }> = Omit<Operation, 'method'> & {
  method: 'MAKE' | Exclude<Operation['method'], 'POST'>
  list: List
}

/** What the back end sends has gaps: any value but an id may be missing. So this is how the app reads it. */
export type Received<Value> = Value extends readonly (infer Item)[]
  ? Received<Item>[]
  : Value extends object
    ? { [Key in keyof Value]: Key extends 'id' | `${string}Id` ? Value[Key] : Received<Value[Key]> | undefined }
    : Value

export type Path = keyof Operations
export type PathWith<Method> = { [P in Path]: Method extends Operations[P]['method'] ? P : never }[Path]
/** Those that answer a list at once, not in pages */
export type PathOfList = { [P in Path]: Answers<P> extends readonly unknown[] ? P : never }[Path]
export type Takes<P extends Path> = Operations[P]['takes']
export type Answers<P extends Path> = Operations[P]['answers']
export type Beside<P extends Path> = Operations[P]['beside']

/** The operations whose records turn up in the list. */
export type MakerOf<List extends Path> = {
  [P in Path]: Operations[P] extends { list: infer Lists } ? (List extends Lists ? P : never) : never
}[Path]

export interface LoginData {
  username?: string
  password?: string
  faceImage?: string
  cid?: string
  deviceName: string
  deviceInfo: string
}

export interface SignedInUser {
  id: string
  name?: string
  phoneNumber?: string
  avatar?: string
  loginName?: string
}

export interface SignInAnswer {
  jwt: string
  user: SignedInUser
  isExternalUnit: boolean
}

/** Counts for badges and dots; a missing count shows nothing. */
export type WorkbenchCounters = Partial<Record<CounterKey, number>>

/** The kinds of approval by their keys in the back end. */
export type ApprovalModel =
  | 'leave'
  | 'change'
  | 'workOrder'
  | 'scheduling'
  | 'materialApply'
  | 'materialTemporaryApply'
  | 'materialSparePartApply'
  | 'notice'
  | 'repairCheck'

export type CounterKey =
  | ApprovalModel
  | 'userTotalNum'
  | 'securityEventTaskNum'
  | 'workbenchMessageTotal'
  | 'GUZHANGDANCHULI'
  | 'WEIXIUSHENHE'
  | 'XUNJIANRENWU'
  | 'handoverToUserNum'
  | 'materialHandedOutNum'
  | 'workOrderAssignNum'
  | 'workOrderHandleNum'
  | 'feedbackNum'
  | 'touristServicesNum'
  | 'userAuthorityNum'
  | 'versionNum'
  | 'chapterCollectionNum'
  | 'chapterPraiseNum'
  | 'chapterCommentNum'
  | 'chapterShareNum'
