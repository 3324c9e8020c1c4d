/*
 * Stores the routine vehicle checks and lets users with the right for them add, list and open
 * them. A check keeps just the total, the number in order, the ids of the checkers and its photos
 * as one text. The faulty count, the names and the list of photos are worked out when a check is
 * read.
 */
import { mayUse } from '../home/functions.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { inDays } from '../moments.ts'
import { personNamed, personOf } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { found, newId, pageOf, records } from '../records.ts'

interface Check {
  id: string
  checkDay: string
  totalNumber: number
  normalNumber: number
  /**
   * One or more photo addresses joined by commas; get splits them again.
   */
  image: string
  userIds: string[]
}

/** Newest first. */
const checks = records(() =>
  Array.from({ length: 13 }, (_, index): Check => ({
    id: newId(),
    checkDay: inDays(-1 - 7 * index),
    totalNumber: 12,
    normalNumber: 12 - (index % 3),
    image: photosAt(880 + 3 * index, 1 + (index % 3)),
    userIds: ['康胜利', '史慧'].slice(0, 1 + (index % 2)).map((name) => personNamed(name).id)
  }))
)

/**
 * The abnormal number is derived here so that it can't disagree with the other two: 12 checked and
 * 10 normal give 2.
 */
const countsOf = ({ id, checkDay, totalNumber, normalNumber }: Check) => ({
  id,
  checkDay,
  totalNumber,
  normalNumber,
  abnormalNumber: totalNumber - normalNumber
})

export const routineCheckOperations = handlers({
  'api/app/vehicle/vehicleRoutineCheckApi/save'({ data, user }) {
    allow(mayUse(user, 'CHELIANGLIJIAN'))
    const { checkDay, image, usersIds: userIds } = data
    const [totalNumber, normalNumber] = [Number(data.totalNumber), Number(data.normalNumber)]
    // An empty normal count has to be caught first, because Number turns it into 0, which would
    // pass as a valid count. The ranges are tested in the negated form so that NaN is refused too.
    if (
      !data.normalNumber ||
      !Number.isInteger(totalNumber) ||
      !(totalNumber > 0) ||
      !(normalNumber >= 0 && normalNumber <= totalNumber)
    ) {
      throw new Refusal('请输入正确完成检查数与正常车辆数！')
    }
    if (!userIds.length) throw new Refusal('请选择检查人员')
    if (!image) throw new Refusal('请上传检查现场照片')
    // Goes to the front, since list pages through the checks in stored order.
    checks.unshift({ id: newId(), checkDay, totalNumber, normalNumber, image, userIds })
    return null
  },
  'api/app/vehicle/vehicleRoutineCheckApi/list'({ data, user }) {
    allow(mayUse(user, 'CHELIANGLIJIAN'))
    return pageOf(
      checks.map((check) => ({ ...countsOf(check), usersNames: check.userIds.map((id) => personOf(id).name) })),
      data
    )
  },
  'api/app/vehicle/vehicleRoutineCheckApi/get'({ data, user }) {
    allow(mayUse(user, 'CHELIANGLIJIAN'))
    const check = found(checks, data.id)
    const users = check.userIds.map(personOf).map(({ name, avatar }) => ({ name, avatar }))
    return { ...countsOf(check), users, imageList: check.image.split(',') }
  }
})
