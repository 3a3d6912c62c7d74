/** Resolves once the user sees what was just put on the page: it needs the processor and the network for itself. */
export const painted = () =>
  new Promise<void>((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve, 50))
  })
