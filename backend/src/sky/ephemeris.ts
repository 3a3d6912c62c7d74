import SwissEphemeris from 'swisseph-wasm'

// The library answers from tables in memory, without waiting: some 5 µs a planet, 30 µs an Uranian point, 10 µs a
// set of houses. It remembers what all bodies of one moment share, so ask for them together. Its ayanamsa is one
// setting for everybody, which is why nothing outside this file may touch it.
const library = new SwissEphemeris()
await library.initSwissEph()

/** Every body with data. Nodes and Lilith come as a mean and as a true point. */
const numbers = {
  Sun: 0,
  Moon: 1,
  Mercury: 2,
  Venus: 3,
  Mars: 4,
  Jupiter: 5,
  Saturn: 6,
  Uranus: 7,
  Neptune: 8,
  Pluto: 9,
  MeanNode: 10,
  TrueNode: 11,
  MeanLilith: 12,
  TrueLilith: 13,
  Chiron: 15,
  Pholus: 16,
  Ceres: 17,
  Pallas: 18,
  Juno: 19,
  Vesta: 20,
  Cupido: 40,
  Hades: 41,
  Zeus: 42,
  Kronos: 43,
  Apollon: 44,
  Admetos: 45,
  Vulcanus: 46,
  Poseidon: 47
}
export type Body = keyof typeof numbers

/** Degrees of the ecliptic as seen from the Earth's centre. */
export interface Position {
  lng: number
  lat: number
  /** Degrees a day along the ecliptic; negative while retrograde. */
  speed: number
}

/** The asteroids have no data before 1800 and after 2399. */
type Asteroid = 'Chiron' | 'Pholus' | 'Ceres' | 'Pallas' | 'Juno' | 'Vesta'
export type Positions<B extends Body> = Record<Exclude<B, Asteroid>, Position> &
  Partial<Record<Extract<B, Asteroid>, Position>>

/** Where the bodies stand. With the number of an ayanamsa the longitudes are sidereal. */
export function positions<B extends Body>(julianDay: number, bodies: readonly B[], ayanamsa?: number) {
  const flags = ephemerisAt(julianDay) | library.SEFLG_SPEED | zodiac(ayanamsa)
  const found: Partial<Record<B, Position>> = {}
  for (const body of bodies) {
    if (asteroids.has(body) && !hasTables(julianDay)) continue
    const [lng = 0, lat = 0, , speed = 0] = library.calc_ut(julianDay, numbers[body], flags)
    found[body] = { lng, lat, speed }
  }
  return found as Positions<B>
}

/** The house systems by letter: Placidus, Koch, whole signs, equal, Alcabitius, Regiomontanus … */
export type HouseSystem = 'P' | 'K' | 'W' | 'A' | 'B' | 'R' | 'D' | 'M' | 'O' | 'S' | 'T' | 'X' | 'C' | 'L' | 'U'

export interface Houses {
  /** Twelve longitudes. Systems that fail beyond the polar circles give those of Porphyry there. */
  cusps: number[]
  asc: number
  mc: number
}

export function houses(
  julianDay: number,
  place: { lat: number; lng: number },
  system: HouseSystem = 'P',
  ayanamsa?: number
): Houses {
  const { cusps, ascmc } = library.houses_ex(julianDay, zodiac(ayanamsa), place.lat, place.lng, system)
  const [asc = 0, mc = 0] = ascmc
  return { cusps: Array.from(cusps.slice(1)), asc, mc }
}

const asteroids: ReadonlySet<Body> = new Set<Asteroid>(['Chiron', 'Pholus', 'Ceres', 'Pallas', 'Juno', 'Vesta'])

/** The tables hold the years 1800 to 2399. */
const hasTables = (julianDay: number) => julianDay > 2378497 && julianDay < 2597641

/** Outside the tables a formula is a second of arc less exact; the library would look for a file each time. */
const ephemerisAt = (julianDay: number) => (hasTables(julianDay) ? library.SEFLG_SWIEPH : library.SEFLG_MOSEPH)

let currentAyanamsa: number | undefined

function zodiac(ayanamsa?: number) {
  if (ayanamsa === undefined) return 0
  if (ayanamsa !== currentAyanamsa) library.set_sid_mode(ayanamsa, 0, 0)
  currentAyanamsa = ayanamsa
  return library.SEFLG_SIDEREAL
}
