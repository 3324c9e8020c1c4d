/*
 * Types the register of facilities: what is saved, what is read back, and the rows of the lists.
 * The saved types build on one another from `FacilityFacts` upwards, and `ToldFacility` derives
 * what is read from them by exchanging chosen ids for words. A field added to a saved type
 * therefore turns up in the details too, unless its name is among those left out.
 */
import type { Get, Makes, Once, Post } from '@/core/operations'
import type { PageRequest } from '@/core/paging'
import type { MapPoint } from '@/core/points'
import type { FacilityRef, ScenicSpot } from '@/shared/facilities/facilities'
import type { Told } from '@/shared/facilities/placeKinds'

export type NetworkStatus = 'ONLINE' | 'OFFLINE'

/**
 * One row serves all four lists. `networkStatus` may be missing, so a missing status mustn't be
 * taken for OFFLINE.
 */
export interface FacilityRow extends FacilityRef {
  typeName: string
  networkStatus?: NetworkStatus
  image: string
  identificationCode: string
  merchantName: string
  createUser: string
  createTime: string
}

/** What every facility is registered with. */
interface FacilityFacts extends MapPoint {
  /** Of the one that is changed */
  id?: string
  name: string
  merchantId: string
  identificationCode: string
  /** The day on which it went into service */
  createDate: string
  scenicSpotId: string
  intro: string
}

/**
 * Adds what a thing at one spot has. A line is no `Device`, so it has neither address nor image.
 */
interface Device extends FacilityFacts {
  address: string
  image: string
}

interface NetworkedDevice extends Device {
  model: string
  ip: string
  userName: string
  password: string
}

export interface BasicFacility extends Device {
  typeId: string
}

/**
 * The id of its type is called `cameraTypeId`, where basic facilities and network devices say
 * `typeId`. The rows of the form must use the name that belongs to their kind.
 */
export interface Camera extends NetworkedDevice {
  cameraTypeId: string
  softwareVersion: string
  httpPort: string
  channel: string
  mac: string
  code: string
  direction: string
  tagIds: string[]
}

export interface NetworkDevice extends NetworkedDevice {
  typeId: string
  port: string
}

/**
 * It builds on the common facts directly, and its course goes into `points` as a single string.
 */
export interface NetworkLine extends FacilityFacts {
  networkLineTypeId: string
  ip: string
  mileage: string
  capacity: string
  points: string
}

/** What was chosen is read in words alone. */
type ToldFacility<Facility, Words extends string> = Told<
  Omit<Facility, `${string}Id` | 'tagIds' | 'direction' | 'createDate'>,
  Words | 'merchantName' | 'scenicSpotName' | 'createTime'
>

/**
 * Names ending in `Id` are dropped by pattern, so `cameraTypeId` goes and `cameraTypeName` comes
 * in its place. `id` stays, as the pattern wants a capital I. `tagIds` and `direction` don't fit
 * the pattern and are left out by name. Tags come back as a list of names, which is why they are
 * added here and not among the words, which `ToldFacility` takes as names of fields.
 */
type ToldCamera = ToldFacility<Camera, 'cameraTypeName' | 'directionComment'> & { tagNames: string[] }

interface Search extends PageRequest {
  searchFields?: string
  scenicSpotId?: string
  typeId?: string
  networkStatus?: string
}

type FacilityList = Get<Search, FacilityRow[], { totalNum: number; onLineNum: number; offLineNum: number }>

/**
 * Builds the path of the list from the kind: `Saves<'camera', Camera>` is tied to the path that
 * ends in `cameraList`. `Kind` must therefore be spelt exactly as in that path, with a small first
 * letter.
 */
type Saves<Kind extends string, Facility extends object> = Makes<
  `api/app/facilities/facilitiesApi/${Kind}List`,
  Post<Facility, null>
>
/**
 * Deleting is a GET that carries the id, unlike saving, which is a POST.
 */
type Deletes = Once<Get<{ id: string }, null>>

/** `withAll` puts an entry in front that stands for them all. */
type Options = Get<{ withAll?: 1 }, ScenicSpot[]>

declare module '@/core/operations' {
  interface Operations {
    'api/app/facilities/facilitiesApi/basicFacilitiesList': FacilityList
    'api/app/facilities/facilitiesApi/cameraList': FacilityList
    'api/app/facilities/facilitiesApi/networkFacilitiesList': FacilityList
    'api/app/facilities/facilitiesApi/networkLineList': FacilityList
    'api/app/facilities/facilitiesApi/getBasicFacilities': Get<{ id: string }, ToldFacility<BasicFacility, 'typeName'>>
    'api/app/facilities/facilitiesApi/getCamera': Get<{ id: string }, ToldCamera>
    'api/app/facilities/facilitiesApi/getNetworkFacilities': Get<{ id: string }, ToldFacility<NetworkDevice, 'typeName'>>
    'api/app/facilities/facilitiesApi/getNetworkLine': Get<{ id: string }, ToldFacility<NetworkLine, 'networkLineTypeName'>>
    'api/app/facilities/facilitiesApi/saveBasicFacilities': Saves<'basicFacilities', BasicFacility>
    'api/app/facilities/facilitiesApi/saveCamera': Saves<'camera', Camera>
    'api/app/facilities/facilitiesApi/saveNetworkFacilities': Saves<'networkFacilities', NetworkDevice>
    'api/app/facilities/facilitiesApi/saveNetworkLine': Saves<'networkLine', NetworkLine>
    'api/app/facilities/facilitiesApi/delBasicFacilities': Deletes
    'api/app/facilities/facilitiesApi/delCamera': Deletes
    'api/app/facilities/facilitiesApi/delNetworkFacilities': Deletes
    'api/app/facilities/facilitiesApi/delNetworkLine': Deletes
    'api/app/facilities/commonApi/basicFacilitiesType': Options
    'api/app/facilities/commonApi/cameraType': Options
    'api/app/facilities/commonApi/networkFacilitiesType': Options
    'api/app/facilities/commonApi/networkLineType': Options
    'api/app/facilities/commonApi/scenicSpotTree': Options
    'api/app/facilities/commonApi/merchantList': Get<Nothing, ScenicSpot[]>
    'api/app/facilities/commonApi/directionSelect': Get<Nothing, ScenicSpot[]>
    'api/app/facilities/commonApi/cameraTag': Get<Nothing, ScenicSpot[]>
  }
}
