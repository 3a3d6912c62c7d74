import { HttpFailure } from '@/platform/http'
import { backendUrl } from './request'

/**
 * The events of the server's AI stream as they arrive. Ends when the stream or the signal does; fails when the
 * server does.
 */
export async function* readAiStream(signal: AbortSignal): AsyncGenerator<unknown> {
  try {
    const reply = await fetch(`${backendUrl}AiTest/Stream`, { method: 'POST', signal })
    if (!reply.ok || !reply.body) throw new Error(`status ${reply.status}`)
    for await (const line of linesOf(reply.body)) {
      const event = eventOf(line)
      if (event !== undefined) yield event
    }
  } catch (error) {
    if (!signal.aborted) throw new HttpFailure(`request:fail ${String(error)}`)
  }
}

/** A line may arrive in pieces, and so may a character. */
async function* linesOf(body: ReadableStream<Uint8Array>) {
  const reader = body.getReader()
  const decoder = new TextDecoder()
  let unfinished = ''
  for (;;) {
    const { done, value } = await reader.read()
    const lines = (unfinished + decoder.decode(value, { stream: !done })).split('\n')
    unfinished = done ? '' : (lines.pop() ?? '')
    yield* lines
    if (done) return
  }
}

/** Lines that carry no data name the event or keep the connection open; the last one may hold a closing mark. */
function eventOf(line: string): unknown {
  if (!line.startsWith('data:')) return undefined
  try {
    return JSON.parse(line.slice('data:'.length))
  } catch {
    console.warn('the stream sent a line that is no JSON', line)
    return undefined
  }
}
