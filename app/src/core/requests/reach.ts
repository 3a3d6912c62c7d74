import { shallowRef } from 'vue'
import { useNetwork } from '@/store/app'

/**
 * Turns false when a request finds no server, and true with the next reply that the user gets. It also turns true when
 * another try is worth it: what failed is then asked for again.
 */
export const serverAnswers = shallowRef(true)

export const isServerReached = () => Boolean(useNetwork().networkStatus && serverAnswers.value)
