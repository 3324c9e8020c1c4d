/**
 * The two-tone icons of the functions by menu code, of the workbench's shortcuts, of the personal centre, of the message
 * channels and of emergencies, under the colour that tells their kind. No two functions share an icon.
 */
export const functionIcons = {
  // attendance, shifts and meetings
  teal: {
    clockIn: 'solar:user-check-rounded-bold-duotone',
    todoList: 'solar:checklist-minimalistic-bold-duotone',
    meeting: 'solar:calendar-bold-duotone',
    DAKA: 'solar:clock-circle-bold-duotone',
    BUKASHENQING: 'solar:alarm-add-bold-duotone',
    QIANDAO: 'solar:map-point-wave-bold-duotone',
    WAICHUQIANDAO: 'solar:walking-round-bold-duotone',
    BANZUGUANLI: 'solar:users-group-two-rounded-bold-duotone',
    BANZUPAIBAN: 'solar:calendar-range-bold-duotone',
    ZHIBANJIHUA: 'solar:calendar-date-bold-duotone',
    JIAOBAN: 'solar:logout-2-bold-duotone',
    JIEBAN: 'solar:login-2-bold-duotone',
    HUIYIGUANLI: 'solar:user-speak-bold-duotone',
    GONGZUOHUIBAO: 'solar:presentation-graph-bold-duotone',
    DAKATONGJI: 'solar:stopwatch-bold-duotone',
    QIANDAOTONGJI: 'solar:pin-list-bold-duotone',
    DAOLIGANGTONGJI: 'solar:map-point-rotate-bold-duotone',
    KAOQINTONGJI: 'solar:pie-chart-2-bold-duotone',
    WORK: 'solar:case-minimalistic-bold-duotone',
    department: 'solar:buildings-2-bold-duotone',
    steps: 'ph:footprints-duotone',
    schedule: 'solar:calendar-mark-bold-duotone',
    share: 'solar:share-bold-duotone'
  },

  // approvals, reports and learning
  blue: {
    QINGJIASHENPI: 'solar:document-add-bold-duotone',
    DIAOBANSHENPI: 'solar:round-transfer-horizontal-bold-duotone',
    GONGDANSHENPI: 'solar:bill-check-bold-duotone',
    PAIBANSHENPI: 'solar:clipboard-clock-bold-duotone',
    LINGYONGSHENPI: 'solar:cart-check-bold-duotone',
    LINSHILINGYONGSHENPI: 'solar:hourglass-line-bold-duotone',
    BEIJIANSHENPI: 'solar:archive-check-bold-duotone',
    ZHENGGAISHENPI: 'solar:diploma-verified-bold-duotone',
    BUKASHENPI: 'solar:clock-square-bold-duotone',
    WEIXIUSHENHE: 'solar:verified-check-bold-duotone',
    BAOGAOGUANLI: 'solar:folder-with-files-bold-duotone',
    BAOGAOSHENHE: 'solar:file-check-bold-duotone',
    XIANSHANGYUNYINGRIBAO: 'solar:monitor-smartphone-bold-duotone',
    XIANXIAYUNYINGRIBAO: 'solar:shop-bold-duotone',
    MEIRIBAOBIAO: 'solar:file-chart-bold-duotone',
    QIXUANTONGJI: 'solar:chat-square-like-bold-duotone',
    PEIXUNKU: 'solar:square-academic-cap-bold-duotone',
    SYSTEM: 'solar:bell-bold-duotone',
    friend: 'solar:heart-bold-duotone',
    videoReport: 'solar:videocamera-record-bold-duotone',
    feedback: 'solar:pen-new-square-bold-duotone',
    comments: 'solar:chat-round-line-bold-duotone',
    version: 'solar:smartphone-update-bold-duotone'
  },

  // leave, supplies, tickets and lost property
  orange: {
    QINGJIA: 'solar:calendar-minimalistic-bold-duotone',
    DIAOBAN: 'solar:square-transfer-horizontal-bold-duotone',
    WUZIGUANLI: 'solar:box-bold-duotone',
    WUZISHENLING: 'solar:cart-plus-bold-duotone',
    BEIJIANSHENQING: 'solar:settings-bold-duotone',
    WUZIFAFANG: 'solar:delivery-bold-duotone',
    LINSHILINGYONG: 'solar:hourglass-bold-duotone',
    LINGYONGJILU: 'solar:bill-list-bold-duotone',
    DANGBANRIZHI: 'solar:ticket-bold-duotone',
    MIANPIAOTONGJI: 'solar:ticket-sale-bold-duotone',
    PIAOWUSHUJU: 'solar:ticket-star-bold-duotone',
    SHIWUZHAOLING: 'solar:bag-check-bold-duotone',
    YOUKEBAOSUN: 'solar:bag-cross-bold-duotone',
    KAOHEPINGFEN: 'solar:medal-ribbon-star-bold-duotone',
    ZHENGGAITONGZHI: 'solar:clipboard-check-bold-duotone',
    NOTICE: 'solar:clipboard-check-bold-duotone',
    star: 'solar:star-bold-duotone',
    voiceReport: 'solar:microphone-3-bold-duotone',
    riot: 'solar:shield-cross-bold-duotone',
    assessment: 'solar:medal-ribbons-star-bold-duotone'
  },

  // security, patrols and checks
  violet: {
    LIANFANGFENQU: 'solar:shield-network-bold-duotone',
    ANBAOGANGWEI: 'solar:shield-user-bold-duotone',
    JINGQUXUNJIAN: 'solar:shield-check-bold-duotone',
    ANBAOJIANCHA: 'solar:shield-star-bold-duotone',
    ANQUANJIANCHA: 'solar:shield-warning-bold-duotone',
    ANFANGTONGJI: 'solar:shield-bold-duotone',
    ANQUANXUNCHA: 'solar:binoculars-bold-duotone',
    DAOLUXUNCHA: 'ph:road-horizon-duotone',
    XUNJIANGUANLI: 'solar:clipboard-list-bold-duotone',
    XUNJIANRENWU: 'solar:routing-2-bold-duotone',
    XUNJIANTONGJI: 'solar:chart-square-bold-duotone',
    WEISHENGJIANCHA: 'solar:sparkles-bold-duotone',
    MENJINJIANCHA: 'solar:lock-keyhole-bold-duotone',
    ZONGHEBUJIANCHA: 'solar:magnifier-check-bold-duotone',
    ZHONGDIANRENYUAN: 'solar:eye-scan-bold-duotone',
    RENLIANXUNREN: 'solar:face-scan-square-bold-duotone',
    CUSTOMER_SERVICE: 'solar:chat-round-dots-bold-duotone',
    workGroup: 'solar:users-group-rounded-bold-duotone',
    commandCentre: 'solar:headphones-round-sound-bold-duotone'
  },

  // faults, repairs and work orders
  red: {
    BAOSUNBAOXIU: 'solar:danger-triangle-bold-duotone',
    XINZENGGONGDAN: 'solar:clipboard-add-bold-duotone',
    GONGDANJIEDAN: 'solar:inbox-in-bold-duotone',
    GONGDANCHULI: 'solar:sledgehammer-bold-duotone',
    GUZHANGDANCHULI: 'solar:settings-minimalistic-bold-duotone',
    PAIDANGENZONG: 'solar:plain-2-bold-duotone',
    WEIBAOTONGJI: 'solar:chart-bold-duotone',
    WORK_ORDER: 'solar:settings-minimalistic-bold-duotone',
    EARLYWARN: 'solar:siren-rounded-bold-duotone',
    emergency: 'solar:danger-circle-bold-duotone',
    fire: 'solar:fire-bold-duotone',
    praise: 'solar:like-bold-duotone'
  },

  // maps, vehicles, facilities and visitors
  sky: {
    rescue: 'ph:lifebuoy-duotone',
    visitorService: 'solar:bag-smile-bold-duotone',
    XIANCHANGRENYUAN: 'solar:map-bold-duotone',
    DIANWEIGUANLI: 'solar:point-on-map-bold-duotone',
    BAOJIEDIANWEI: 'ph:broom-duotone',
    WEIBAODIANWEI: 'solar:toolbox-bold-duotone',
    MENJINDIANWEI: 'solar:exit-bold-duotone',
    JIJIANSHESHI: 'solar:city-bold-duotone',
    JIJIANXUNJIAN: 'solar:house-bold-duotone',
    SHIGONGCAIDIAN: 'solar:ruler-cross-pen-bold-duotone',
    JIANKONGXUNJIAN: 'solar:webcam-bold-duotone',
    WANGLUOXIANLU: 'solar:server-path-bold-duotone',
    WANGLUOSHEBEI: 'solar:wi-fi-router-bold-duotone',
    JICHUSHESHI: 'solar:signpost-bold-duotone',
    CHUCHEJIANCHA: 'ph:steering-wheel-duotone',
    CHELIANGXINGCHENG: 'solar:route-bold-duotone',
    CHELIANGLIJIAN: 'solar:wheel-bold-duotone',
    LICHENGSHANGBAO: 'solar:speedometer-max-bold-duotone',
    CHELIANGGUANLI: 'solar:car-bold-duotone',
    CHELIANGDITU: 'solar:streets-map-point-bold-duotone',
    JIECHEHAICHE: 'solar:key-bold-duotone',
    GUANGGUANCHE: 'solar:bus-bold-duotone',
    DAFUTI: 'ph:escalator-up-duotone',
    YOUKEHUAXIANG: 'solar:user-id-bold-duotone',
    JINGQUJIEDAI: 'solar:hand-shake-bold-duotone',
    YAOKEFENXI: 'solar:crown-star-bold-duotone',
    YOUKELAIYUAN: 'solar:global-bold-duotone',
    XIANXIAYOUKELAIYUAN: 'solar:backpack-bold-duotone'
  },

  grey: {
    setting: 'solar:tuning-2-bold-duotone',
    more: 'solar:widget-add-bold-duotone',
    unknown: 'solar:widget-bold-duotone'
  }
} satisfies Record<string, Record<string, string>>
