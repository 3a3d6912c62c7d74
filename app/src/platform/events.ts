type Listener = (payload?: unknown) => void
const listeners = new Map<string, Set<Listener>>()

/** Events that pages and sheets share by name. */
export const events = {
  emit(name: string, payload?: unknown) {
    for (const listener of [...(listeners.get(name) ?? [])]) listener(payload)
  },
  once(name: string, listener: Listener) {
    const heard: Listener = (payload) => {
      stop()
      listener(payload)
    }
    const stop = () => listeners.get(name)?.delete(heard)
    listeners.set(name, (listeners.get(name) ?? new Set()).add(heard))
    return stop
  }
}
