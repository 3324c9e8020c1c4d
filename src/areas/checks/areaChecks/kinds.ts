/** What is checked area by area. All that tells the kinds apart stands here. */
export const checkKinds = {
  sanitation: {
    title: '卫生检查',
    duty: { form: '值班保洁', record: '值班保洁', typed: true },
    fields: { area: 'sanitationAreaId', type: 'sanitationTypeId', areaName: 'sanitationAreaName' },
    paths: {
      types: 'api/app/inspect/sanitationApi/sanitationType',
      items: 'api/app/inspect/sanitationApi/sanitationTypeItem',
      save: 'api/app/inspect/sanitationApi/save',
      list: 'api/app/inspect/sanitationApi/list',
      get: 'api/app/inspect/sanitationApi/get'
    }
  },
  security: {
    title: '安保检查',
    duty: { form: '巡检人员', record: '值班安保', typed: false },
    fields: { area: 'scenicPostId', type: 'securityCheckTypeId', areaName: 'scenicPostName' },
    paths: {
      types: 'api/app/inspect/securityCheckLogApi/securityCheckType',
      items: 'api/app/inspect/securityCheckLogApi/securityCheckLogItem',
      save: 'api/app/inspect/securityCheckLogApi/save',
      list: 'api/app/inspect/securityCheckLogApi/list',
      get: 'api/app/inspect/securityCheckLogApi/get'
    }
  },
  gate: {
    title: '门禁检查',
    duty: { form: '值班门禁', record: '值班门禁', typed: false },
    fields: { area: 'gateCheckAreaId', type: 'gateCheckTypeId', areaName: 'gateCheckAreaName' },
    paths: {
      types: 'api/app/inspect/gateCheckLogApi/gateCheckType',
      items: 'api/app/inspect/gateCheckLogApi/sanitationTypeItem',
      save: 'api/app/inspect/gateCheckLogApi/save',
      list: 'api/app/inspect/gateCheckLogApi/list',
      get: 'api/app/inspect/gateCheckLogApi/get'
    }
  },
  safety: {
    title: '安全检查',
    duty: undefined,
    fields: { area: 'safetyCheckAreaId', type: 'safetyCheckTypeId', areaName: 'safetyCheckAreaName' },
    paths: {
      types: 'api/app/inspect/safetyCheckLogApi/safetyCheckType',
      items: 'api/app/inspect/safetyCheckLogApi/safetyCheckTypeItem',
      save: 'api/app/inspect/safetyCheckLogApi/save',
      list: 'api/app/inspect/safetyCheckLogApi/list',
      get: 'api/app/inspect/safetyCheckLogApi/get'
    }
  }
} as const

/**
 * Derived from the keys above, so it reads 'sanitation' | 'security' | 'gate' | 'safety' and grows
 * with each entry.
 */
export type CheckKind = keyof typeof checkKinds
/**
 * The union of all the entries. `as const` keeps their strings as literal types; without it
 * `FieldOf` and `PathOf` would widen to `string`, and the operations and forms built on them would
 * no longer be tied to particular names.
 */
type Kind = (typeof checkKinds)[CheckKind]
/**
 * The names all kinds give to one field: `FieldOf<'type'>` is 'sanitationTypeId' |
 * 'securityCheckTypeId' | 'gateCheckTypeId' | 'safetyCheckTypeId'. `keyof` on a union keeps only
 * the keys that its members share, so each kind has to fill in the same uses.
 */
export type FieldOf<Use extends keyof Kind['fields']> = Kind['fields'][Use]
/**
 * Works as `FieldOf` does, for requests: `PathOf<'save'>` is the union of the four paths that end
 * in save. A use missing from one kind would drop out for all of them.
 */
export type PathOf<Use extends keyof Kind['paths']> = Kind['paths'][Use]
