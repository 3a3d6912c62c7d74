import type { Province } from '@korvani/contract'
import { request } from './request'

let regions: readonly Province[] = []

/**
 * The regions of China, as the address sheet takes them, kept for the whole run. Empty when the server had none,
 * which the user has been told; the next call asks again.
 */
export async function loadRegions() {
  if (!regions.length) {
    const { code, data } = await request.get('/City/GetList')
    if (code === 0) regions = data
  }
  return regions
}
