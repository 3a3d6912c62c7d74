import { newId } from '@/platform/random'
import { readStored, writeStored } from '@/platform/storage'

const key = 'phoneId'

/** By which the server knows this phone again where somebody logs in. It is random and says nothing else. */
export function phoneId() {
  const kept = readStored<string>(key, (id) => typeof id === 'string')
  if (kept) return kept
  const made = newId()
  void writeStored(key, made)
  return made
}
