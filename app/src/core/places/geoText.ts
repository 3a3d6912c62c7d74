/** 39.9 is "39°54′N". Degrees north are positive. */
export const getLatStr = (latitude: number | string) => inMinutes(Number(latitude), 'N', 'S')

/** 116.41 is "116°25′E". Degrees east are positive. */
export const getLngStr = (longitude: number | string) => inMinutes(Number(longitude), 'E', 'W')

function inMinutes(degrees: number, positive: string, negative: string) {
  const minutes = Math.round(Math.abs(degrees) * 60)
  return `${Math.floor(minutes / 60)}°${minutes % 60}′${degrees < 0 ? negative : positive}`
}

/** -8 is "东8区". Zones are hours west of UTC. */
export function getZoneStr(zone: number) {
  const isWhole = Number.isInteger(zone)
  const hours = isWhole ? String(Math.abs(zone)) : Math.abs(zone).toFixed(4)
  const side = Number(hours) === 0 ? '' : zone > 0 ? '西' : '东'
  return `${side}${side ? hours : 0}区${isWhole ? '' : '(非整数)'}`
}
