import { askText } from '@/core/feedback'
import { openLazyLayer } from '@/core/newerApp'

/** Reads a QR or bar code with the camera; where that can't be done, the user may type it. False when they go back. */
export async function scanCode(): Promise<string | false> {
  const scanned = await openLazyLayer<string>(() => import('./ScanLayer.vue'))
  if (scanned !== '') return scanned ?? false
  const typed = await askText({
    title: '输入编码',
    content: '无法扫码，请输入编码，或在系统设置中允许使用相机',
    placeholder: '请输入编码',
    required: '编码不能为空'
  })
  return typed?.trim() || false
}
