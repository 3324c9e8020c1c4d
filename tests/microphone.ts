/*
 * Replaces the page's mediaDevices before its own scripts run, so that recording gets a steady
 * stream from an oscillator and needs neither a device nor a permission.
 */
import type { Page } from '@playwright/test'

/** A microphone that hears an even tone. */
export const giveMicrophone = (page: Page) =>
  page.addInitScript(() => {
    const getUserMedia = () => {
      const context = new AudioContext()
      const tone = new OscillatorNode(context)
      const heard = context.createMediaStreamDestination()
      tone.connect(heard)
      tone.start()
      return Promise.resolve(heard.stream)
    }
    Object.defineProperty(navigator, 'mediaDevices', { value: { getUserMedia } })
  })
