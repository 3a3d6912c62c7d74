/**
 * Gives what was worked out under a key before, or works it out. Keys may hold what people send, so there is no end to
 * them: past `most` everything is forgotten.
 */
export function memory<Key extends string | number, Value extends object>(most: number) {
  const known = new Map<Key, Value>()
  return (key: Key, workOut: () => Value) => {
    let value = known.get(key)
    if (!value) {
      value = workOut()
      if (known.size >= most) known.clear()
      known.set(key, value)
    }
    return value
  }
}
