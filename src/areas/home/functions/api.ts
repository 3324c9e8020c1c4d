import type { FunctionItem } from '@/shared/functions/api'

export interface GrantedFunction extends FunctionItem {
  /** The code of its group. */
  parentCode?: string
}

export interface FunctionGroup extends GrantedFunction {
  children?: GrantedFunction[]
}

declare module '@/core/operations' {
  interface Operations {
    /** The user's common functions come first. */
    'api/app/functions/functionsApi/getCommonFunctionsAndOther': Get<Nothing, FunctionGroup[]>
    /** Takes all of them in their order. */
    'api/app/functions/functionsApi/saveCommonMenu': Post<{ resourceIds: string[] }, null>
    'api/app/functions/functionsApi/commonfunctions': Get<Nothing, GrantedFunction[]>
    /** Groups; what a text is found in comes without them. */
    'api/app/functions/functionsApi/authFunctions': Get<{ searchText: string }, FunctionGroup[]>
    'api/app/functions/functionsApi/saveCommonFunctions': Post<{ resourceId: string }, null, { msg: string }>
    'api/app/functions/functionsApi/deleteCommonFunctions': Post<{ resourceId: string }, null, { msg: string }>
    /** Moves one to the place of the other. */
    'api/app/functions/functionsApi/dragCommonFunctions': Post<{ sourceId: string; targetId: string }, null>
    'api/app/functions/functionsApi/myFunctionConfig': Get<Nothing, FunctionGroup[]>
  }
}
