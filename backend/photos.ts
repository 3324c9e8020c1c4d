import { chance } from './chance.ts'

/** The address of a photo that looks as if it had been taken in the scenic area, another for each number. */
export const photoAt = (number: number) => `/photos/${number}.svg`

/** Several in one text, as records keep them. */
export const photosAt = (first: number, count: number) =>
  Array.from({ length: count }, (_, index) => photoAt(first + index)).join()

export function photo(number: number): string {
  const luck = (salt: number) => chance(number, salt)
  const hill = (top: number, salt: number, colour: string) =>
    `<path fill="${colour}" d="M0 600V${top + luck(salt) * 90}Q200 ${top - luck(salt + 1) * 160} 400 ${top + 40}T800 ${
      top - luck(salt + 2) * 80
    }V600Z"/>`
  const hue = 190 + luck(1) * 30
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 800 600" width="800" height="600">
<rect width="800" height="600" fill="hsl(${hue} 60% 80%)"/>
<circle cx="${100 + luck(2) * 600}" cy="110" r="44" fill="#fff6d8"/>
${hill(300, 3, '#8fb7a8')}${hill(380, 6, '#6fa36b')}${hill(480, 9, `hsl(${30 + luck(12) * 80} 35% 50%)`)}
</svg>`
}
