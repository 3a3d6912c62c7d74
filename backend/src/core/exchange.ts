import { createHash } from 'node:crypto'
import type { IncomingMessage } from 'node:http'
import { isIPv6 } from 'node:net'
import { promisify } from 'node:util'
import { gzip } from 'node:zlib'
import type { HttpBindings } from '@hono/node-server'
import type { Context as AnyContext } from 'hono'
import * as v from 'valibot'
import type { ResponseEnvelope } from '@korvani/contract'
import { userOf } from '../account/users'
import {
  Refusal,
  refusalCodes,
  Told,
  usualBody,
  type Answer,
  type Answers,
  type House,
  type Question,
  type ReadPart
} from './answers'
import { jsonBytes } from './json'

type Context = AnyContext<{ Bindings: HttpBindings }>

/** Answers every path below the base address, whose own slash the app doubles. Refusals have the HTTP status 200 too. */
export function exchange<Api>(base: string, answers: Answers<Api>, house: House, salt: string) {
  const known = new Map(Object.entries<Answer<never, unknown>>(answers))

  return async (context: Context) => {
    const path = context.req.path.slice(base.length).replace(/^\/*/, '/')
    try {
      const answer = known.get(path)
      if (!answer) throw new Refusal(`服务器没有这个功能：${path}`, refusalCodes.unknownPath)
      const asker = askerOf(context, house)
      // To hold a long text and make sense of it takes room and time that strangers are not given.
      const longest = answer.longestBody && asker.visitor() ? answer.longestBody : usualBody
      const text = await readText(context.env.incoming, longest)
      if (text === undefined) {
        if (answer.longestBody) asker.user()
        throw new Refusal('发送的内容太大')
      }
      const sent = fieldsOf(text, context.req.query())
      const answered = await answer({ ...house, ...asker, ...reading(sent) })
      const { message, data } = answered instanceof Told ? answered : new Told('', answered)
      return await reply(context, { code: 0, msg: message, data })
    } catch (error) {
      if (error instanceof Refusal) return refuse(context, error)
      console.error(`${path} failed${isFromApp(context, salt) ? '' : ', and it was not the app that asked'}:`, error)
      return refuse(context, new Refusal('服务器出错了，请稍后再试', refusalCodes.failed))
    }
  }
}

const refuse = (context: Context, { message, code, data }: Refusal) => reply(context, { code, msg: message, data })

/** Compressed here when long: the framework would turn the body into a stream, which costs more than a whole chart. */
async function reply(context: Context, envelope: ResponseEnvelope) {
  const text = jsonBytes(envelope)
  const isLong = text.length > 1400
  const isCompressed = isLong && /\bgzip\b/.test(context.req.header('Accept-Encoding') ?? '')
  const body = isCompressed ? await compress(text, { level: 1 }) : text
  return context.body(body, 200, {
    'Content-Type': 'application/json; charset=UTF-8',
    'Content-Length': String(body.length),
    'Cache-Control': 'no-store',
    ...(isLong && { Vary: 'Accept-Encoding' }),
    ...(isCompressed && { 'Content-Encoding': 'gzip' })
  })
}

const compress = promisify(gzip)

/** What was sent, with the address's parameters among it: those say what is asked for, also where a record has the name. */
function fieldsOf(text: string, query: Record<string, string>) {
  let sent: unknown
  try {
    sent = JSON.parse(text || '{}')
  } catch {
    throw new Refusal('请求的内容无法识别')
  }
  // Only a record has fields. Taken for one, a long text would become a million of them.
  const fields = (typeof sent === 'object' && sent && !Array.isArray(sent) ? sent : {}) as Record<string, unknown>
  return { ...fields, ...query }
}

/** From the connection itself, which spares each request the framework's stream. Nothing when it is too long. */
function readText(incoming: IncomingMessage, longest: number) {
  return new Promise<string | undefined>((resolve, reject) => {
    const parts: Buffer[] = []
    let size = 0
    incoming
      .on('data', (part: Buffer) => {
        size += part.length
        if (size <= longest) parts.push(part)
        // The rest passes by unheld: a browser reads no answer before it has sent everything.
        else parts.length = 0
      })
      .on('end', () => resolve(size <= longest ? Buffer.concat(parts).toString() : undefined))
      .on('error', () => reject(new Refusal('请求的内容没有送完')))
  })
}

function reading(sent: object): Pick<Question<never>, 'read' | 'readPart'> {
  const read: ReadPart = (shape) => {
    const result = v.safeParse(shape, sent, { abortEarly: true, message: '' })
    if (result.success) return result.output
    const [issue] = result.issues
    throw new Refusal(issue.message || `请求有误：${v.getDotPath(issue) ?? ''}`)
  }
  return { read, readPart: read }
}

function askerOf(context: Context, house: House): Pick<Question<never>, 'askedFrom' | 'visitor' | 'user'> {
  const token = context.req.header('Authorization')?.replace(/^Bearer /, '')
  const visitor = () => (token ? userOf(house.db, token) : undefined)
  return {
    askedFrom: addressOf(context),
    visitor,
    user() {
      const user = visitor()
      if (!user) throw new Refusal('登录失效，请重新登录', refusalCodes.loginNeeded)
      return user
    }
  }
}

/** Behind a server on this machine that takes the requests first, everybody would seem to ask from here. */
function addressOf({ env, req }: Context) {
  const address = env.incoming.socket.remoteAddress ?? ''
  const isHere = /^(::1|(::ffff:)?127\..*)$/.test(address)
  return networkOf((isHere && req.header('X-Forwarded-For')?.split(',').at(-1)?.trim()) || address)
}

/** Of the new, long addresses every household has more than anybody can count: their first half tells it apart. */
const networkOf = (address: string) =>
  isIPv6(address) && !address.includes('.') ? address.replace(/::.*/, '').split(':', 4).join(':') : address

/** The app marks its requests with a digest of the second in which it sends them. */
function isFromApp({ req }: Context, salt: string) {
  const seconds = req.header('Datetime') ?? ''
  const digest = createHash('md5').update(seconds + salt + seconds)
  return req.header('Log-Uuid')?.toLowerCase() === digest.digest('hex')
}
