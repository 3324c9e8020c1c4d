import { expect, test } from '../app.ts'
import { photoAt } from '../../backend/photos.ts'

const types = ['title', 'imageText', 'imageList', 'video']

test('a thousand articles with pictures scroll at 50 frames a second on a processor slowed four times', async ({ page, signIn }) => {
  test.setTimeout(120_000)
  await page.route('**/studyApi/list?*', (route) => {
    const first = 10 * (Number(new URL(route.request().url()).searchParams.get('pageNumber')) - 1)
    const content = Array.from({ length: 10 }, (_, index) => ({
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
  // Fingers don't hover.
  await page.mouse.move(0, 0)
  const articles = page.locator('.page.shown').getByRole('article')
  await expect(articles.first()).toBeVisible()
  const area = page.getByRole('tabpanel', { name: '推荐' })
  await area.evaluate(async (area) => {
    while (area.querySelectorAll('article').length < 1000) {
      area.scrollTop = area.scrollHeight
      await new Promise((resolve) => setTimeout(resolve, 20))
    }
  })

  const session = await page.context().newCDPSession(page)
  // Counts only the time that the page itself spends, whatever else the machine is doing.
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  const spent = async () => {
    const { metrics } = await session.send('Performance.getMetrics')
    return 1000 * (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? 0)
  }
  const before = await spent()
  const frames = await area.evaluate(async (area) => {
    for (let frame = 0; frame < 300; frame += 1) {
      area.scrollTop -= 100
      await new Promise(requestAnimationFrame)
    }
    return 300
  })
  const slowed = (4 * ((await spent()) - before)) / frames
  test.info().annotations.push({ type: 'measured', description: `${slowed.toFixed(1)} ms a frame` })
  expect(slowed).toBeLessThanOrEqual(20)
})
