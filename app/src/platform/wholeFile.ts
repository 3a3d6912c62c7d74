/** In ms. Twice as long after each loss, since a slow connection looks like a lost one. */
const patience = 10_000

/** One of the build's files with all of its content, however often the way there breaks. */
export async function fetchWhole(
  file: string,
  { tries = 5, priority }: { tries?: number; priority?: RequestPriority } = {}
) {
  for (let lost = 0; ;) {
    try {
      return await readWhole(file, patience * 2 ** lost, priority)
    } catch (error) {
      lost++
      if (lost === tries || error instanceof Gone) throw error
    }
    await new Promise((resolve) => setTimeout(resolve, 500 * lost))
  }
}

/** A newer build has taken its place. */
class Gone extends Error {}

async function readWhole(file: string, longest: number, priority?: RequestPriority) {
  const connection = new AbortController()
  const timer = setTimeout(() => {
    connection.abort()
  }, longest)
  try {
    const reply = await fetch(file, { signal: connection.signal, priority })
    if (reply.status === 404) throw new Gone(file)
    const type = reply.headers.get('Content-Type') ?? ''
    // Public networks answer everything with their login page.
    if (!reply.ok || type.startsWith('text/html')) throw new Error(`${file}: ${reply.status}`)
    return new Response(await reply.arrayBuffer(), { headers: { 'Content-Type': type } })
  } finally {
    clearTimeout(timer)
  }
}
