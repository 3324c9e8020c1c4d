/** What every line tells of a material, whether it is asked for, used or handed out. */
export interface MaterialInfo {
  name: string
  /** Its bar code. */
  code: string
  /** Pictures, joined by commas. */
  image: string
  materialTypeName: string
  /** The department that keeps it. */
  keepingUnitName: string
}

/** A material chosen from the catalogue, and how many of it. */
export interface PickedMaterial extends Partial<MaterialInfo> {
  id: string
  apply: number
}
