/*
 * Measures scrolling through a feed of a thousand articles. Their pages are made up here from the
 * page number and size that the app asks for, with four kinds of articles in turn. All rows are
 * loaded first, and only then is the scrolling measured.
 */
import { expect, test } from '../app.ts'
import { photoAt } from '../../backend/photos.ts'
import { expectSmoothScrolling, loadRows } from '../scrolling.ts'

const types = ['title', 'imageText', 'imageList', 'video']

test('a thousand articles with pictures scroll at 50 frames a second on a processor slowed four times', async ({
  page,
  signIn
}) => {
  await page.route('**/studyApi/list?*', (route) => {
    const { searchParams } = new URL(route.request().url())
    const pageSize = Number(searchParams.get('pageSize'))
    const first = pageSize * (Number(searchParams.get('pageNumber')) - 1)
    // The last page is cut off at a thousand: with 30 to a page, page 34 starts at 990 and holds
    // ten. Beyond the end the length falls below zero, which gives an empty list.
    const content = Array.from({ length: Math.min(pageSize, 1000 - first) }, (_, index) => ({
      id: `${first + index}`,
      type: types[index % 4],
      title: `${first + index}：雨雪天步道防滑巡查要点，每位巡逻员必读`,
      deptName: '安保部',
      time: '昨天',
      image: [0, 1, 2].map((place) => photoAt((first + index + place) % 30)),
      videoImg: photoAt(index)
    }))
    return route.fulfill({ json: { code: 0, data: { content } } })
  })
  await signIn('guard')
  await page.getByRole('navigation').getByRole('button', { name: '资讯' }).click()
  const articles = page.locator('.page.shown').getByRole('article')
  await expect(articles.first()).toBeVisible()
  const area = page.getByRole('tabpanel', { name: '推荐' })
  // The title of the last article begins with this number, so its appearance means that all are
  // there.
  await loadRows(area, '999：')
  await expectSmoothScrolling(area)
})
