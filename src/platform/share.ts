import { Share } from '@capacitor/share'

export interface SharedLink {
  url: string
  title: string
  summary?: string
}

/** The phone shows the apps that take links. Answers false where there is no such choice. */
export const shareLink = ({ url, title, summary }: SharedLink) =>
  Share.share({ url, title, text: summary }).then(
    () => true,
    // The user has thought better of it, in a browser or on a phone.
    (reason: Error) => reason.name === 'AbortError' || reason.message === 'Share canceled'
  )
