import { offerToPages } from '@/platform/pages'
import type { Transit } from './useTransit'

/** The page of time zones hands over what the user has entered there, in hours west of UTC. */
export function offerTimezone(transit: Transit) {
  function setTimezone(value: number | string) {
    const zone = Number.parseFloat(String(value))
    if (!Number.isNaN(zone)) transit.setZone(zone)
  }
  offerToPages({ setTimezone })
  return setTimezone
}
