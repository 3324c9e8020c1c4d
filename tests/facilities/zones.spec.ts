/*
 * Draws a zone on the map, completes its form and edits it afterwards. Tapping the ground adds a
 * corner and tapping a corner removes it, and the test uses both to check the minimum of three and
 * to undo a stray tap.
 */
import { backend, expect, open, test } from '../app.ts'

const save = 'api/app/work/regionApi/save'

test('a zone is drawn corner by corner, and what a stray tap did to it later is taken back', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  const button = (name: string) => shown.getByRole('button', { name, exact: true })
  const corners = shown.locator('.pin')
  await signIn('manager')
  await open(page, '/pages/index/workList/subarea/recordList/recordList')
  await button('添加联防分区').click()
  for (const [x, y] of [
    [100, 250],
    [300, 240],
    [320, 500]
  ] as const)
    await shown.locator('.ground').click({ position: { x, y } })
  await expect(corners).toHaveCount(3)
  // Leaves two of the three corners, one too few, so the save is refused until another is drawn.
  await corners.nth(1).click()
  await button('保存点位').click()
  await expect(page.getByText('请至少添加3个点位')).toBeVisible()
  await shown.locator('.ground').click({ position: { x: 90, y: 480 } })
  await button('保存点位').click()
  await button('确认').click()
  await shown.getByPlaceholder('请输入分区名称').fill('南湖联防区')
  await button('添加').click()
  await shown.getByRole('checkbox', { name: '李清' }).click()
  await button('确定').click()
  await button('保存点位').click()
  await expect(page.getByText('请输入监控数量')).toBeVisible()
  await shown.getByPlaceholder('请输入监控数量').fill('3')
  await shown.getByPlaceholder('请输入安保岗位').fill('1')
  await button('保存点位').click()
  await expect(page.getByText('提交成功')).toBeVisible()
  // Three corners with two numbers each make 6 values.
  expect(backend.sent(save)[0]!.points.split(',')).toHaveLength(6)

  await shown.getByText('南湖联防区').click()
  await expect(shown.getByText('北门景区')).toBeVisible()
  await button('编辑').click()
  await expect(corners).toHaveCount(3)
  // The stray tap makes a fourth corner, which is the last pin and is removed by tapping it.
  await shown.locator('.ground').click({ position: { x: 30, y: 60 } })
  await expect(corners).toHaveCount(4)
  await corners.last().click()
  await shown.getByPlaceholder('请输入分区名称').fill('云湖南岸联防区')
  // With last() the click still works if several buttons carry this name.
  await button('保存点位').last().click()
  await expect(page.getByText('提交成功')).toBeVisible()
  const [first, second] = backend.sent(save)
  // Everything but name and id must equal the first save, including the points and their order, so
  // neither the stray tap nor its removal may leave a trace.
  expect(second).toEqual({ ...first, name: '云湖南岸联防区', id: expect.any(String) })
  await expect(shown.getByText('云湖南岸联防区')).toBeVisible()
})
