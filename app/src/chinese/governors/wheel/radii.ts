/** From the rim inward; each is the outer edge of what it names. */
export interface WheelRadii {
  rYear: number
  /** Outer and inner ring of spirits. */
  rShensha2: number
  rShensha1: number
  /** The band of the birth's points, and where their glyphs stand. */
  rPlanet2Out: number
  rPlanet2: number
  rXingxiu: number
  /** The band of a second ring of points. */
  rPlanet1Out: number
  rPlanet1: number
  rHouseName: number
  rInfo: number
  rCenter: number
}

export const singleRadii: WheelRadii = {
  rYear: 365,
  rShensha2: 330,
  rShensha1: 282,
  rPlanet2Out: 235,
  rPlanet2: 211,
  rXingxiu: 190,
  rPlanet1Out: 170,
  rPlanet1: 170,
  rHouseName: 160,
  rInfo: 110,
  rCenter: 40
}

export const doubleRadii: WheelRadii = {
  rYear: 365,
  rShensha2: 335,
  rShensha1: 285,
  rPlanet2Out: 235,
  rPlanet2: 215,
  rXingxiu: 200,
  rPlanet1Out: 170,
  rPlanet1: 152,
  rHouseName: 135,
  rInfo: 110,
  rCenter: 50
}

/** The ring of the mansions is as deep as their names need. */
export const mansionDepth = 30
