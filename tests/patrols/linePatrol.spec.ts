/*
 * Takes a guard through one whole line patrol, with something going wrong at nearly every stage,
 * and ends at the single report that the back end holds. Steps, photos and remark pile up on the
 * phone from start to end, so each expected number rests on the walks and photos before it.
 */
import { backend, expect, open, test } from '../app.ts'
import { walk } from './onTheWay.ts'
import { takePhoto } from '../photos.ts'

const lines = '/pages/index/workList/polling/scenics/index/index'
const upload = '**/common/upload'

test('a line is walked through a lost connection, a restart and another user, and then reported', async ({ page, signIn }) => {
  // Comes before the page is opened, so that its timers run on the clock that walk moves forward.
  await page.clock.install()
  await page.context().setGeolocation(null)
  const shown = page.locator('.page.shown')
  const button = (name: string) => shown.getByRole('button', { name, exact: true })
  await signIn('guard')
  await open(page, lines)
  await shown.getByText('北门片区巡逻线').click()
  // Uploads fail from here until the unroute near the end, so both photos are still on the phone
  // when the report is first sent.
  await page.route(upload, (route) => route.abort())
  // What is photographed before the phone knows where it is belongs to where the track begins.
  await takePhoto(page, '观察点位')
  await expect(page.getByText('照片已保存，定位后显示在地图上')).toBeVisible()
  await page.reload()
  await walk(page, [0, 1, 2])
  // The phone's counter goes from 5000 at reading 0 to 5120 at reading 2, and the difference is
  // shown.
  await expect(shown.getByText('120步')).toBeVisible()
  await expect(shown.locator('.photo')).toHaveCount(1)

  await takePhoto(page, '观察点位')
  await expect(shown.locator('.photo')).toHaveCount(2)
  await page.reload()
  await expect(shown.locator('.photo')).toHaveCount(2)
  await walk(page, [3])
  await expect(shown.getByText('180步')).toBeVisible()

  // Somebody else uses the phone meanwhile.
  await page.evaluate(() => (sessionStorage.removeItem('token'), (location.hash = '')))
  await page.reload()
  await signIn('manager')
  await open(page, lines)
  await shown.getByText('环湖西线').click()
  // Another user on the same phone starts at nothing and doesn't see the guard's steps.
  await expect(shown.getByText('0步', { exact: true })).toBeVisible()
  await page.evaluate(() => (sessionStorage.removeItem('token'), (location.hash = '')))
  await page.reload()
  await signIn('guard')
  await open(page, lines)

  // A different line from the one begun is tapped, and the guard is still led back to the
  // unfinished one.
  await shown.getByText('环湖西线').click()
  await expect(page.getByText('已有巡检线路，是否继续巡检')).toBeVisible()
  await button('继续').click()
  await walk(page, [4])
  await expect(shown.getByText('240步')).toBeVisible()
  // It stays while the guard looks at something else.
  await button('返回').click()
  await button('继续巡检').click()
  await expect(shown.getByText('240步')).toBeVisible()

  await button('完成巡检并生成巡检报告').click()
  await button('确认').click()
  await shown.getByPlaceholder('请输入备注').fill('护栏已加固')
  await button('提交巡检报告').click()
  await expect(page.getByText('请选择巡检人员')).toBeVisible()
  await page.reload()
  await expect(shown.getByPlaceholder('请输入备注')).toHaveValue('护栏已加固')
  await button('选择').click()
  await shown.getByRole('checkbox', { name: '王敏' }).click()
  await button('确定').click()
  await button('提交巡检报告').click()
  await expect(page.getByText('有2张照片没有上传成功')).toBeVisible()
  await button('取消').click()
  await page.unroute(upload)
  backend.behave('api/app/work/inspectionLogApi/save', { refuse: '系统繁忙' })
  await button('提交巡检报告').click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  // The back end has it, and its answer gets lost.
  backend.behave('api/app/work/inspectionLogApi/save', { lose: true })
  await button('提交巡检报告').click()
  await expect(page.getByText('提交成功')).toBeVisible()
  // One report stands here in spite of the refusal and the lost answer. Four moves of 44 m make
  // 176 m, hence 0.18, and the counter has gone from 5000 to 5240. The photos lie at reading 0
  // (30.148) and reading 2 (30.1472), where the guard was when each was taken or first located.
  expect(backend.sent('api/app/work/inspectionLogApi/save')).toEqual([
    {
      inspectionLineId: '2',
      inspectionTypeId: '1',
      pointList: [
        { latitude: 30.148, longitude: 118.17, image: expect.stringMatching(/^\/files/) },
        { latitude: 30.1472, longitude: 118.17, image: expect.stringMatching(/^\/files/) }
      ],
      mileage: '0.18',
      steps: 240,
      userIds: ['8'],
      startTime: expect.any(String),
      endTime: expect.any(String),
      remark: '护栏已加固'
    }
  ])
  await page.clock.runFor(3000)
  await open(page, '/pages/index/workList/polling/scenics/recordList/recordList')
  await shown.getByText('北门片区巡逻线').first().click()
  await expect(shown.getByText('护栏已加固')).toBeVisible()
})
