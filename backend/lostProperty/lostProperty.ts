/*
 * Lets users page through their own posts, one type at a time, and revoke them. The posts of all
 * users are in one list, so each access compares the userId of a post with the user's id. Revoking
 * takes the post out of that list.
 */
import type { ServicePost } from '../../src/areas/personalCentre/api'
import { allow, handlers } from '../handlers.ts'
import { hoursAgo, minuteText } from '../moments.ts'
import { accounts, type Person } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { found, newId, pageOf, records } from '../records.ts'

/** What somebody has posted of a thing that was found, or that a visitor misses. */
interface Post extends ServicePost {
  userId: string
  type: 'FOUND' | 'LOST'
}

const things: [title: string, type: Post['type'], description: string][] = [
  ['黑色双肩包', 'FOUND', '在北门检票口长椅上捡到，内有水杯和雨伞'],
  ['儿童外套', 'FOUND', '索道上站候车区捡到红色儿童外套一件'],
  ['单反相机', 'LOST', '游客在观景台拍照后遗失，机身贴有蓝色贴纸'],
  ['车钥匙', 'FOUND', '停车场B区入口处捡到车钥匙一把'],
  ['老花镜', 'FOUND', '游客中心服务台旁捡到，棕色镜盒'],
  ['身份证', 'LOST', '游客在南门购票后遗失身份证']
]

const postsOf = ({ id: userId, phoneNumber: phone }: Person) =>
  things.map(([title, type, description], index): Post => {
    // Odd places have no picture; places 0, 2 and 4 pass the counts 1, 3 and 1 to photosAt.
    const image = index % 2 ? '' : photosAt(700 + index * 4, 1 + (index % 4))
    return { id: newId(), userId, type, title, description, phone, createTime: minuteText(hoursAgo(5 + index * 31)), image }
  })

/** Newest first. */
const posts = records(() => [accounts.guard, accounts.manager].flatMap(postsOf))

/**
 * Counts both types together.
 */
export const countPosts = (user: Person) => posts.filter(({ userId }) => userId === user.id).length

export const lostPropertyOperations = handlers({
  'api/app/myCenter/myService/list': ({ data, user }) =>
    pageOf(
      posts.filter(({ userId, type }) => userId === user.id && type === data.type),
      data
    ),
  'api/app/myCenter/myService/revoke'({ data, user }) {
    const post = found(posts, data.id)
    // Somebody else's post is refused before the list changes.
    allow(post.userId === user.id)
    // found has to give the object in the list itself, as splice at -1 would remove the last post.
    posts.splice(posts.indexOf(post), 1)
    return null
  }
})
