import { isApp } from './device'

/** The id under which push messages reach this phone; nothing where they don't. */
export async function getPushId(): Promise<string | undefined> {
  if (!isApp()) return undefined
  const { PushNotifications } = await import('@capacitor/push-notifications')
  return new Promise((resolve) => {
    const listening = [
      PushNotifications.addListener('registration', ({ value }) => resolve(value)),
      PushNotifications.addListener('registrationError', () => resolve(undefined))
    ]
    Promise.all(listening)
      .then(() => PushNotifications.register())
      .catch(() => resolve(undefined))
  })
}

/** Tells of each push message that the user taps, with what it carries. */
export async function onPushTap(handler: (data: unknown) => void) {
  if (!isApp()) return
  const { PushNotifications } = await import('@capacitor/push-notifications')
  await PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) => handler(notification.data))
}
