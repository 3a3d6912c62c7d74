import { shallowRef } from 'vue'

export type Script = 'simplified' | 'traditional'

/** Absent while the app speaks simplified Chinese: the table of characters comes when it is needed. */
const toTraditional = shallowRef<(text: string) => string>()

/**
 * A text as the user reads it: in traditional characters when that script is chosen. Views that show one are
 * drawn again when the script changes. What is no text comes back as it is.
 */
export function s2t(text: string): string
export function s2t<Value>(value: Value): Value
export function s2t(value: unknown) {
  return typeof value === 'string' && toTraditional.value ? toTraditional.value(value) : value
}

/** A place's name as the user reads it: 里 never means inside there, as in 埔里 and 马德里. */
export const placeInScript = (name: string) => s2t(name).replaceAll('裏', '里')

/** Every text on the screen changes at once, when the characters have arrived. */
export async function showScript(script: Script) {
  toTraditional.value = script === 'traditional' ? (await import('./traditional')).toTraditional : undefined
}
