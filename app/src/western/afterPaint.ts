import { shallowRef, watch, type Ref } from 'vue'

/** Follows once what hangs on the source itself has been painted: a wheel comes before what is told about it. */
export function afterPaint<Value>(source: Readonly<Ref<Value>>) {
  const value = shallowRef<Value>()
  watch(source, (now) => requestAnimationFrame(() => setTimeout(() => (value.value = now))))
  return value
}
