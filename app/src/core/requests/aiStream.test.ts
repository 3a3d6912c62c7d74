import { expect, it, vi } from 'vitest'
import { HttpFailure } from '@/platform/http'
import { readAiStream } from './aiStream'

const read = async (chunks: Uint8Array[], status = 200) => {
  const body = new ReadableStream({
    start(controller) {
      for (const chunk of chunks) controller.enqueue(chunk)
      controller.close()
    }
  })
  vi.stubGlobal('fetch', () => Promise.resolve(new Response(body, { status })))
  const events: unknown[] = []
  for await (const event of readAiStream(new AbortController().signal)) events.push(event)
  return events
}

it('joins lines and characters that arrive in pieces and passes over what is no event', async () => {
  const bytes = new TextEncoder().encode(
    [
      'event: x',
      ': still here',
      'data: {"text":"星"}',
      '',
      'data:{"text":"盘"}',
      ' data: {}',
      'data: [DONE]',
      'data: 1'
    ].join('\n')
  )
  const events = [{ text: '星' }, { text: '盘' }, 1]
  expect(await read([bytes])).toEqual(events)
  expect(await read([...bytes].map((byte) => Uint8Array.of(byte)))).toEqual(events)
})

it('fails when the server refuses', async () => {
  await expect(read([], 500)).rejects.toBeInstanceOf(HttpFailure)
})
