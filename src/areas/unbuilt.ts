/** Addresses whose page isn't built yet. Take an address out when its area's routes.ts takes it in. */
export const unbuilt = [
  'pages/index/workList/keyPerson/keyPersonIndex',
  'pages/index/workList/keyPerson/keyPersonInfo',
  'pages/index/workList/service/service/service',
  'pages/index/workList/service/service/addService/addService',
  'pages/index/workList/service/service/recordList/recordList',
  'pages/index/workList/service/face/addFace/addFace',
  'pages/index/workList/service/face/recordList/recordList',
  'pages/index/workList/service/face/details/details',
  'pages/index/workList/spotPeople/index/index',
  'pages/index/workList/spotPeople/details/details',
  'pages/index/workList/vehicleManage/index',
  'pages/index/workList/vehicleManage/details',
  'pages/index/workList/vehicleManage/miles',
  'pages/index/workList/vehicleManage/track',
  'pages/index/workList/vehicleMap/index',
] as const
