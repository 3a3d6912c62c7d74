/** What the search for a city hands to the page below it. */
export interface FoundPlace {
  address: string
  /** In degrees, north and east positive. */
  lat: number
  lng: number
  /** 0 when nothing is known of its zone. */
  zoneId: number
  /** As the tables of all time zones name it. */
  zoneName: string
  /** Standard time, in hours west of UTC. */
  zoneInt: number
}
