/**
 * One run at a time, since what was sent first may else arrive last. A call that still waits its turn serves those after
 * it that ask for the same.
 */
export function inTurn<Args extends unknown[]>(work: (...args: Args) => Promise<void>) {
  const waiting = new Map<string, Promise<void>>()
  let last: Promise<unknown> = Promise.resolve()
  return (...args: Args) => {
    const key = JSON.stringify(args)
    return waiting.get(key) ?? start(key, args)
  }

  function start(key: string, args: Args) {
    const run = last.then(() => {
      waiting.delete(key)
      return work(...args)
    })
    waiting.set(key, run)
    last = run.catch(() => undefined)
    return run
  }
}
