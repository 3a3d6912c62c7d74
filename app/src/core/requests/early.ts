import type { Body, Data, Path, ResponseEnvelope } from '@korvani/contract'
import { request } from './request'

let early: { wish: string; answer: Promise<ResponseEnvelope<unknown> | undefined> } | undefined

/** Asks for what the user will probably look at next. The first `useReply` that wants just that has it at once. */
export function askEarly<P extends Path>(
  path: P,
  body: Body<P>,
  { query, textOf = JSON.stringify }: { query?: Record<string, string>; textOf?: (body: Body<P>) => string } = {}
) {
  const answer = request.post(path, body, { query, showToast: false, background: true }).then(
    (envelope) => (envelope.code === 0 ? envelope : undefined),
    () => undefined
  )
  early = { wish: path + textOf(body), answer }
  return answer
}

/** Nothing for any other wish. An early answer that is none comes as undefined. */
export function takeEarly<P extends Path>(wish: string) {
  if (early?.wish !== wish) return undefined
  const { answer } = early
  early = undefined
  return answer as Promise<ResponseEnvelope<Data<P>> | undefined>
}
