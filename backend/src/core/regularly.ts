/** Does something again and again, never twice at once. What fails, as on a full disk, is tried again the next time. */
export function regularly(interval: number, work: () => unknown) {
  let doing: Promise<void> | undefined
  const timer = setInterval(() => {
    doing ??= Promise.resolve()
      .then(work)
      .catch((error: unknown) => console.error('What is done regularly failed:', error))
      .then(() => (doing = undefined))
  }, interval)
  /** Ends it, once what is under way is done. */
  return async () => {
    clearInterval(timer)
    await doing
  }
}
