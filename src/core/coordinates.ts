import type { Position } from '@/platform/position'

const { PI, abs, cos, sin, sqrt } = Math

/** The Krasovsky ellipsoid: half its long axis in metres, and its eccentricity squared. */
const a = 6378245
const ee = 0.006693421622965943

const outOfChina = (latitude: number, longitude: number) =>
  latitude < 0.8293 || latitude > 55.8271 || longitude < 72.004 || longitude > 137.8347

/** What the two offsets have in common, by the distance to 105° E. */
const ripple = (x: number) => ((20 * sin(6 * PI * x) + 20 * sin(2 * PI * x)) * 2) / 3

function transformLat(x: number, y: number): number {
  const plain = -100 + 2 * x + 3 * y + 0.2 * y * y + 0.1 * x * y + 0.2 * sqrt(abs(x))
  const waves = 20 * sin(PI * y) + 40 * sin((PI * y) / 3) + 160 * sin((PI * y) / 12) + 320 * sin((PI * y) / 30)
  return plain + ripple(x) + (waves * 2) / 3
}

function transformLon(x: number, y: number): number {
  const plain = 300 + x + 2 * y + 0.1 * x * x + 0.1 * x * y + 0.1 * sqrt(abs(x))
  const waves = 20 * sin(PI * x) + 40 * sin((PI * x) / 3) + 150 * sin((PI * x) / 12) + 300 * sin((PI * x) / 30)
  return plain + ripple(x) + (waves * 2) / 3
}

/** A centimetre. */
const rounded = (degrees: number) => Number(degrees.toFixed(7))

/** Shifts a position onto the datum of Chinese maps. Outside China both are the same. */
export function wgs84togcj02({ latitude, longitude }: Position): Position {
  if (outOfChina(latitude, longitude)) return { latitude, longitude }
  const [x, y] = [longitude - 105, latitude - 35]
  const angle = (latitude / 180) * PI
  const magic = 1 - ee * sin(angle) ** 2
  const metresPerRadian = { latitude: (a * (1 - ee)) / magic ** 1.5, longitude: (a / sqrt(magic)) * cos(angle) }
  return {
    latitude: rounded(latitude + (transformLat(x, y) * 180) / (metresPerRadian.latitude * PI)),
    longitude: rounded(longitude + (transformLon(x, y) * 180) / (metresPerRadian.longitude * PI))
  }
}
