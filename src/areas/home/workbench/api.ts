/*
 * Declares the workbench's two function lists, both without parameters, by merging them into
 * Operations.
 */
import type { FunctionItem } from '@/shared/functions/api'

declare module '@/core/operations' {
  interface Operations {
    'api/app/functions/functionsApi/getWorkbenchCommonFunctions': Get<Nothing, FunctionItem[]>
    'api/app/functions/functionsApi/getRecentUse': Get<Nothing, FunctionItem[]>
  }
}
