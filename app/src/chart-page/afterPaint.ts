import { shallowRef, watch, type Ref } from 'vue'
import { painted } from '@/platform/painted'

/**
 * Follows once what hangs on the source itself has been painted: a wheel comes before what is told about it, and a button
 * answers before what it changes is drawn. Until then it is what it was at `first`. What is gone goes at once.
 */
export function afterPaint<Value>(source: Readonly<Ref<Value>>): Readonly<Ref<Value | undefined>>
export function afterPaint<Value>(source: Readonly<Ref<Value>>, first: Value): Readonly<Ref<Value>>
export function afterPaint<Value>(source: Readonly<Ref<Value>>, first?: Value) {
  const value = shallowRef(first)
  watch(source, (now) => {
    if (now === undefined) value.value = undefined
    else void painted().then(() => source.value === now && (value.value = now))
  })
  return value
}
