/*
 * Builds a one-page PDF by hand and stores it. Text goes in as hex codes, so the file stays plain
 * ASCII and string lengths can serve as byte offsets.
 */
import { storeText } from '../files.ts'

/**
 * Four digits for each character, as the two-byte font encoding expects: 'A' becomes 0041.
 */
const inHex = (text: string) => [...text].map((letter) => letter.charCodeAt(0).toString(16).padStart(4, '0')).join('')

/** Writes a page with these lines, in a font that every viewer has at hand, and answers where it can be fetched. */
export function writeReport(lines: readonly string[]): string {
  const text = `BT /F 13 Tf 60 780 Td 26 TL ${lines.map((line) => `<${inHex(line)}> Tj T*`).join(' ')} ET`
  const font = '/Type /Font /BaseFont /STSong-Light'
  // The position sets the object number, index 0 being object 1, and references such as `4 0 R`
  // depend on this order.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F 5 0 R >> >> >>',
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    `<< ${font} /Subtype /Type0 /Encoding /UniGB-UCS2-H /DescendantFonts [6 0 R] >>`,
    `<< ${font} /Subtype /CIDFontType0 /CIDSystemInfo << /Registry (Adobe) /Ordering (GB1) /Supplement 2 >> /FontDescriptor 7 0 R >>`,
    '<< /Type /FontDescriptor /FontName /STSong-Light /Flags 6 /FontBBox [-25 -254 1000 880] /ItalicAngle 0 /Ascent 880 /Descent -120 /CapHeight 880 /StemV 93 >>'
  ]
  let file = '%PDF-1.4\n'
  const places = objects.map((object, index) => {
    // Noted before the object is appended, because the table must point at its first byte.
    const place = file.length
    file += `${index + 1} 0 obj\n${object}\nendobj\n`
    return `${String(place).padStart(10, '0')} 00000 n \n`
  })
  const size = objects.length + 1
  const end = `xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF`
  return storeText(`巡查报告${lines[0]}.pdf`, 'application/pdf', file + end)
}
