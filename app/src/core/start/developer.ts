import { handedToDevice, isSimulated } from '@/platform/device'
import { simulatedLocation } from '@/platform/location'
import * as pages from '@/platform/pages'
import { usage } from '@/platform/usage'
import { request } from '../requests/request'
import * as sheets from '../sheets'

export type DeveloperHandle = typeof handle
const handle = { ...pages, ...sheets, request, handedToDevice, simulatedLocation, usage }

declare global {
  interface Window {
    korvani?: DeveloperHandle
  }
}

/**
 * Whoever pretends to hold a phone, a developer or a test, reaches the app's pages and sheets, its server and what
 * the phone was handed from the browser's console.
 */
export function offerDeveloperHandle() {
  if (isSimulated()) window.korvani = handle
}
