import { dayText, timeText } from '@/core/dates'
import { locateWithAddress } from '@/core/geocode'

/** What a sign-in tells of its place and time. Answers nothing once the user has been told that there is no position. */
export async function signInHere() {
  const pressed = new Date()
  const place = await locateWithAddress()
  return place && { ...place, day: dayText(pressed), time: timeText(pressed) }
}
