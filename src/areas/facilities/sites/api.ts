/*
 * Describes five kinds of places and the operations that list, fetch and save them. What a form
 * sends builds on `SiteFacts`, and the reply types derive from the same interfaces, adding the
 * words that go with the ids. The lists share one row type, `SiteRow`, whatever the kind. Merging
 * the paths into `Operations` ties each one to its request and its reply.
 */
import type { PageData, PageRequest } from '@/core/paging'
import type { MapPoint } from '@/core/points'
import type { ScenicSpot } from '@/shared/facilities/facilities'
import type { Told } from '@/shared/facilities/placeKinds'
import type { UserRef } from '@/shared/people/people'

/**
 * What the five kinds have in common, on top of the point on the map. A new place has no `id`.
 */
interface SiteFacts extends MapPoint {
  /** Of the one that is changed */
  id?: string
  name: string
  scenicSpotId: string
  image: string
}

/** Where guards stand. They sign in within its distance, in metres. */
export interface SecurityPost extends SiteFacts {
  regionId: string
  /**
   * Text or a number, because the same type serves what the form sends and, through
   * `ToldSecurityPost`, what comes back.
   */
  postUserNum: string | number
  distance: string | number
  managerId: string
}

export interface CleaningPoint extends SiteFacts {
  sanitationAreaTypeId: string
  postUserNum: string | number
  managersIds: string[]
}

/**
 * Unlike cleaning and gate points it names no managers, so its reply has no `managerList` either.
 */
export interface MaintenancePoint extends SiteFacts {
  merchantId: string
  maintenanceTypeId: string
}

export interface GatePoint extends SiteFacts {
  managersIds: string[]
}

/** A place surveyed for construction work */
export interface SurveyPoint extends SiteFacts {
  siteType: string
  installType: string
  installStandard: string
  status: string
  address: string
}

/**
 * Leaves out `managersIds`, because the replies that have managers carry them as `managerList`
 * instead; for kinds without that field the `Omit` changes nothing. `Words` defaults to `never`,
 * so `Managed<GatePoint>` adds the name of the scenic spot alone.
 */
type Managed<Site, Words extends string = never> = Told<Omit<Site, 'managersIds'>, Words | 'scenicSpotName'> & {
  status: 'NORMAL' | 'DISABLED'
  statusComment: string
}

type ToldSecurityPost = Managed<SecurityPost, 'regionName' | 'managerName'>
type ToldCleaningPoint = Managed<CleaningPoint, 'sanitationAreaTypeName'> & { managerList: UserRef[] }
type ToldMaintenancePoint = Managed<MaintenancePoint, 'merchantName' | 'maintenanceTypeName'> & { code: string }
type ToldGatePoint = Managed<GatePoint> & { managerList: UserRef[] }
/**
 * Doesn't go through `Managed`, whose `status` has just two values: here it stays the plain text
 * that the form sends.
 */
type ToldSurveyPoint = Told<
  SurveyPoint,
  'scenicSpotName' | 'siteTypeComment' | 'installTypeComment' | 'statusComment' | 'createTime'
>

/** What the lists show of all of them. Each has its part of it. */
export interface SiteRow {
  id: string
  name: string
  image: string
  status?: string
  statusComment?: string
  scenicSpotName?: string
  regionName?: string
  postUserNum?: string | number
  /**
   * One text for the row, where the reply for a single record has a list of people.
   */
  managersName?: string
  address?: string
  sanitationAreaTypeName?: string
  maintenanceTypeName?: string
  merchantName?: string
  code?: string
  siteTypeComment?: string
  createTime?: string
}

declare module '@/core/operations' {
  // A save names its list through `Makes`, so a list path that changes has to change there too.
  // The search text goes by different names: `searchFields`, which may be left out, for
  // infrastructure, and `search`, which is required, for construction sites.
  interface Operations {
    'api/app/work/scenicPostApi/list': Get<PageRequest, PageData<SiteRow>>
    'api/app/work/scenicPostApi/get': Get<{ id: string }, ToldSecurityPost>
    'api/app/work/scenicPostApi/save': Makes<'api/app/work/scenicPostApi/list', Post<SecurityPost, null>>
    'api/app/work/scenicPostApi/regionList': Get<Nothing, ScenicSpot[]>
    'api/app/work/sanitationAreaApi/list': Get<PageRequest, PageData<SiteRow>>
    'api/app/work/sanitationAreaApi/get': Get<{ id: string }, ToldCleaningPoint>
    'api/app/work/sanitationAreaApi/save': Makes<'api/app/work/sanitationAreaApi/list', Post<CleaningPoint, null>>
    'api/app/work/sanitationAreaApi/sanitationAreaType': Get<Nothing, ScenicSpot[]>
    'api/app/facilities/infrastructureApi/list': Get<PageRequest & { searchFields?: string }, PageData<SiteRow>>
    'api/app/facilities/infrastructureApi/get': Get<{ id: string }, ToldMaintenancePoint>
    'api/app/facilities/infrastructureApi/save': Makes<
      'api/app/facilities/infrastructureApi/list',
      Post<MaintenancePoint, null>
    >
    'api/app/facilities/infrastructureApi/infrastructureType': Get<Nothing, ScenicSpot[]>
    'api/app/facilities/infrastructureApi/merchantList': Get<Nothing, ScenicSpot[]>
    'api/app/inspect/gateCheckAreaApi/list': Get<PageRequest, PageData<SiteRow>>
    'api/app/inspect/gateCheckAreaApi/get': Get<{ id: string }, ToldGatePoint>
    'api/app/inspect/gateCheckAreaApi/save': Makes<'api/app/inspect/gateCheckAreaApi/list', Post<GatePoint, null>>
    'api/app/facilities/constructionSiteApi/list': Get<PageRequest & { search: string }, PageData<SiteRow>>
    'api/app/facilities/constructionSiteApi/get': Get<{ id: string }, ToldSurveyPoint>
    'api/app/facilities/constructionSiteApi/save': Makes<'api/app/facilities/constructionSiteApi/list', Post<SurveyPoint, null>>
    'api/app/facilities/constructionSiteApi/delete': Once<Get<{ id: string }, null>>
    'api/app/facilities/constructionSiteApi/siteTypeOptions': Get<Nothing, ScenicSpot[]>
    'api/app/facilities/constructionSiteApi/installTypeOptions': Get<Nothing, ScenicSpot[]>
    'api/app/facilities/constructionSiteApi/statusOptions': Get<Nothing, ScenicSpot[]>
  }
}
