/** Where visitors come from: the cities of some provinces. The first is the one around the scenic area. */
export const citiesOf: Record<string, string[]> = {
  浙江省: ['杭州市', '宁波市', '温州市', '金华市', '衢州市'],
  安徽省: ['合肥市', '黄山市', '芜湖市', '安庆市'],
  江苏省: ['南京市', '苏州市', '无锡市', '徐州市'],
  上海市: ['浦东新区', '徐汇区', '闵行区'],
  江西省: ['南昌市', '上饶市', '九江市'],
  福建省: ['福州市', '厦门市', '泉州市'],
  湖北省: ['武汉市', '宜昌市', '黄冈市'],
  广东省: ['广州市', '深圳市', '东莞市'],
  山东省: ['济南市', '青岛市', '烟台市'],
  北京市: ['朝阳区', '海淀区', '丰台区'],
  河南省: ['郑州市', '洛阳市', '开封市']
}

export const provinces = Object.keys(citiesOf)
export const districts = ['城东区', '城西区', '高新区', '新城县']
export const ageGroups = ['18岁以下', '19-30岁', '31-45岁', '46-60岁', '60岁以上']
