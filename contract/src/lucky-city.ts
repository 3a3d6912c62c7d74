import type { BirthMoment } from './births/moment'

export interface MapPoint {
  latitude: number
  longitude: number
}

export type MapAngle = 'Asc' | 'Mc' | 'Des' | 'Ic'

/** Where a point rises, culminates, sets or stands lowest at the moment of the birth. */
export interface MapLine {
  planet: string
  ascmc: MapAngle
  /** Its parts, cut at 180° and where the point neither rises nor sets. */
  points_arr: MapPoint[][]
  /** Where its label stands. */
  point_zero: MapPoint
}

/** What the four lines of a point mean. */
export type AcgPlanetInfo = { line_name: string; desc: string } & Record<MapAngle, { desc: string }>

/** 0 to 100. */
export type CityScores = Record<'love' | 'wealth' | 'career' | 'health' | 'study' | 'socialization', number>

export interface LuckyCityApi {
  '/Map/GetLines': {
    body: BirthMoment & { transit_zone: number; transit_lat: number; transit_lng: number }
    data: MapLine[]
  }
  '/Map/GetAcgInfoReturn': { body: object; data: { acg_info_arr: Record<string, AcgPlanetInfo>; ending: string } }
  /** `lat` and `lng` are those of the place that is asked about. */
  '/Map/GetScore': { body: BirthMoment; data: { scores: CityScores; ending: string } }
}
