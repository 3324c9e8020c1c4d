/** Each part is one or two digits, or three from 100 to 255. */
const part = '(?:\\d{1,2}|1\\d\\d|2[0-4]\\d|25[0-5])'
const address = new RegExp(`^${part}(?:\\.${part}){3}$`)

export const isValidIP = (text: string) => address.test(text)
