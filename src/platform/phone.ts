/** Opens the phone's own dialler with a number. */
export function dial(number: string) {
  location.href = `tel:${number.replace(/[^\d+*#,;]/g, '')}`
}
