import { askText } from '@/core/feedback'
import { openLazyLayer } from '@/core/newerApp'
import { isAllowed } from '@/platform/native'

/** Reads a QR or bar code with the camera; where that can't be done, the user may type it. False when they go back. */
export async function scanCode(): Promise<string | false> {
  const scanned = await openLazyLayer<string>(() => import('./ScanLayer.vue'))
  if (scanned !== '') return scanned ?? false
  const typed = await askText({
    title: '输入编码',
    content: (await isAllowed('camera')) ? '暂时无法扫码，请输入编码' : '请在手机设置中允许使用相机，或者输入编码',
    placeholder: '请输入编码',
    required: '编码不能为空'
  })
  return typed?.trim() || false
}
