/*
 * Keeps notices of found and lost things, which users post, edit, delete and mark as returned. The
 * type of a notice decides which right is needed to save it or mark it, while editing and deleting
 * are left to its owner. When somebody else marks a notice as returned, it stays unseen for the
 * owner until they open their own list of that type. Posts are changed in place, so all the
 * handlers work on the same objects.
 */
import type { LostFoundNotice, NoticeForm } from '../../src/areas/visitors/lostAndFound/api'
import { arrImage } from '../../src/core/text.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { hoursAgo, momentText } from '../moments.ts'
import { accounts, type Person } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { found, newId, pageOf, records } from '../records.ts'

/** What somebody has posted of a thing that was found, or that a visitor misses. */
interface Post extends NoticeForm {
  id: string
  userId: string
  createTime: string
  returned?: boolean
  /** It was returned, and who has posted it doesn't know that yet. */
  unseen?: boolean
}

type Thing = [title: string, type: Post['type'], description: string]

const things: Thing[] = [
  ['黑色双肩包', 'FOUND', '在北门检票口长椅上捡到，内有水杯和雨伞'],
  ['儿童外套', 'FOUND', '索道上站候车区捡到红色儿童外套一件'],
  [
    '单反相机',
    'LOST',
    '游客在观景台拍照后遗失，机身贴有蓝色贴纸，镜头盖上写有姓名。游客当天从北门入园，先后到过云湖码头、花溪广场和索道上站，傍晚下山时才发现相机不在包里，如有同事捡到请尽快联系游客中心。'
  ],
  ['车钥匙', 'FOUND', '停车场B区入口处捡到车钥匙一把'],
  ['老花镜', 'FOUND', '游客中心服务台旁捡到，棕色镜盒'],
  ['身份证', 'LOST', '游客在南门购票后遗失身份证']
]

const otherThings: Thing[] = [
  ['遮阳伞', 'FOUND', '云湖码头候船厅捡到蓝色遮阳伞一把'],
  ['无线耳机', 'LOST', '游客在观光车上遗失白色无线耳机，车次为上午十点从花溪广场发出'],
  ['银行卡', 'FOUND', '票务大厅自助机旁捡到，已交游客中心保管'],
  ['儿童水壶', 'FOUND', '花溪广场长椅上捡到粉色水壶'],
  ['登山杖', 'FOUND', '云岭索道下站捡到登山杖一对'],
  ['行李箱', 'LOST', '游客在南门停车场遗失黑色小行李箱']
]

/**
 * Posts lie 31 hours apart, counted from the given hours: with 5, index 2 is 67 hours old. Even
 * indexes get photos, and the one at index 4 is returned but not yet noticed by its owner.
 */
const postsOf = ({ id: userId, name: userName, phoneNumber: phone }: Person, posted: Thing[], hours: number) =>
  posted.map(([title, type, description], index): Post => {
    const image = index % 2 ? '' : photosAt(700 + index * 4 + hours, 1 + (index % 4))
    const createTime = momentText(hoursAgo(hours + index * 31))
    return {
      id: newId(),
      userId,
      type,
      title,
      description,
      userName,
      phone,
      createTime,
      image,
      returned: index === 4,
      unseen: index === 4
    }
  })

/** Newest first. */
const posts = records(() =>
  [...postsOf(accounts.guard, things, 5), ...postsOf(accounts.manager, otherThings, 18)].sort((one, other) =>
    other.createTime.localeCompare(one.createTime)
  )
)

/**
 * Counts both types together; opening the list of one type clears only that type's share.
 */
export const unseenReturns = (user: Person) => posts.filter(({ userId, unseen }) => userId === user.id && unseen).length

/**
 * The longest description that is shown whole: 60 characters stay as they are, 61 are cut to 60
 * and an ellipsis.
 */
const shortest = 60

function noticeOf(post: Post): LostFoundNotice {
  const { description, image } = post
  const isLong = description.length > shortest
  const shortText = isLong ? `${description.slice(0, shortest)}…` : description
  return { ...post, imageList: arrImage(image), shortText, showAllBottom: isLong }
}

/**
 * A new array, but of the stored posts themselves: changing one of them changes the record.
 */
const ofType = (type: string) => posts.filter((post) => post.type === type)

/**
 * The single gate for editing and deleting. It returns the stored post, not a copy, and both
 * callers depend on that.
 */
function ownPost(user: Person, id: string) {
  const post = found(posts, id)
  allow(post.userId === user.id)
  return post
}

function remove(user: Person, id: string) {
  // indexOf compares by identity. For a copy it would give -1, and splice would then take out the
  // last post.
  posts.splice(posts.indexOf(ownPost(user, id)), 1)
  return null
}

/**
 * Picks the fields a user may set, so that an id, owner or returned mark sent along never reaches
 * the stored post.
 */
function read({ type, userName, phone, title, description, image }: NoticeForm): NoticeForm {
  if (!title.trim()) throw new Refusal('请输入标题')
  if (!description.trim()) throw new Refusal('请输入内容')
  return { type, userName, phone, title, description, image }
}

export const lostPropertyOperations = handlers({
  'api/app/myCenter/myService/list'({ data, user }) {
    const own = ofType(data.type).filter(({ userId }) => userId === user.id)
    // Done before the copies are made, so the answer already says seen. It covers all the user's
    // posts of this type, not just the page asked for.
    own.forEach((post) => (post.unseen = false))
    return pageOf(
      own.map((post) => ({ ...post, createTime: post.createTime.slice(0, 16) })),
      data
    )
  },
  'api/app/myCenter/myService/revoke': ({ data, user }) => remove(user, data.id),
  'api/app/tourist/lost/getList': ({ data }) => pageOf(ofType(data.type).map(noticeOf), data),
  'api/app/tourist/lost/getPubList': ({ data, user }) =>
    pageOf(
      ofType(data.type)
        .filter(({ userId }) => userId === user.id)
        .map(noticeOf),
      data
    ),
  'api/app/tourist/lost/getOneById': ({ data }) => noticeOf(found(posts, data.id)),
  'api/app/tourist/lost/save'({ data, user, now }) {
    allow(mayUse(user, data.type === 'FOUND' ? 'SHIWUZHAOLING' : 'YOUKEBAOSUN'))
    const notice = read(data)
    // An edit keeps the post's id, time and place in the list; a new post goes to the front to
    // keep the newest first.
    if (data.id) Object.assign(ownPost(user, data.id), notice)
    else posts.unshift({ ...notice, id: newId(), userId: user.id, createTime: momentText(now) })
    return null
  },
  'api/app/tourist/lost/returned'({ data, user }) {
    const post = found(posts, data.id)
    allow(mayUse(user, post.type === 'FOUND' ? 'SHIWUZHAOLING' : 'YOUKEBAOSUN'))
    // Stops a second return from setting unseen again after the owner has looked.
    if (post.returned) throw new Refusal('该物品已认领')
    post.returned = true
    // Owners who mark their own post know already and needn't be told.
    post.unseen = post.userId !== user.id
    return null
  },
  'api/app/tourist/lost/deleteById': ({ data, user }) => remove(user, data.id)
})
