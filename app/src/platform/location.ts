import { deviceInfo, handedToDevice, isSimulated } from './device'

/** North and east positive. */
export interface Position {
  lat: number
  lng: number
}

/** How a simulated phone answers. Tests and developers change it. */
export const simulatedLocation = {
  /** The phone's own switch for all apps. */
  enabled: true,
  position: { lat: 31.23, lng: 121.47 } as Position | undefined,
  /** What the user answers when the app asks to know the place: 0 not now, 1 yes, 2 never. */
  permission: 1 as 0 | 1 | 2
}

/** Rejects where the device does not know its place or may not tell it, as over plain http. */
export async function currentPosition(): Promise<Position> {
  if (isSimulated()) {
    const { enabled, permission, position } = simulatedLocation
    if (enabled && permission === 1 && position) return position
    throw new Error('position unavailable')
  }
  const { coords } = await new Promise<GeolocationPosition>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(resolve, reject, { timeout: 10_000, maximumAge: 600_000 })
  )
  return { lat: coords.latitude, lng: coords.longitude }
}

/**
 * Whether the app can be told its place at all. An iPhone settles that for each app among its settings, Android when it
 * asks for the permission, and a browser by itself.
 */
export function isLocationEnabled() {
  const { enabled, permission } = simulatedLocation
  return !isSimulated() || (enabled && !(permission === 2 && deviceInfo().system === 'ios'))
}

/** Android asks for every app once more; elsewhere asking for the position is enough. */
export async function requestLocationPermission(): Promise<0 | 1 | 2 | undefined> {
  return deviceInfo().system === 'android' ? simulatedLocation.permission : undefined
}

export function openLocationSettings() {
  handedToDevice.push({ service: 'locationSettings', payload: deviceInfo().system })
}
