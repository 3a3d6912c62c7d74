import { shallowRef } from 'vue'
import { drawings as frame } from './frameDrawings'

const others = shallowRef<Readonly<Record<string, string>>>()
let loading = false

/**
 * The path that draws an icon in a square of 24 units; undefined for a name that the set lacks, and until the
 * part of the set that the first page does without has arrived.
 */
export function drawingOf(name: string) {
  const drawing = frame[name] ?? others.value?.[name]
  if (!drawing && !others.value && !loading) void load()
  return drawing
}

async function load() {
  loading = true
  try {
    others.value = (await import('./drawings')).drawings
  } catch (error) {
    console.warn('icons could not be loaded', error)
  }
  loading = false
}
