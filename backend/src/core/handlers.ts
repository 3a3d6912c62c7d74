import type { GenericSchema } from 'valibot'
import { refusalCodes } from '@korvani/contract'
import type { Database } from './database'
import type { Settings } from './settings'
import type { User } from './user'

/** What a handler finds on the server, whoever asks. */
export interface Context {
  db: Database
  settings: () => Settings
  /** The folder of the database and the settings. */
  dataDir: string
}

export interface Request<Body> extends Context {
  /** What was sent, after a check of its shape. There is no other way to it. */
  read<Checked extends Body>(shape: GenericSchema<unknown, Checked>): Checked
  /** Some of it, for handlers that need one thing or another. The address's parameters are there too. */
  readPart: ReadPart
  /** The network address that the request came from; a household shares one. */
  askedFrom: string
  /** Who asks. Refuses those who are not logged in. */
  user(): User
  /** Who asks, for handlers that serve everybody. */
  visitor(): User | undefined
}

export type ReadPart = <Checked>(shape: GenericSchema<unknown, Checked>) => Checked

export interface Handler<Body, Data> {
  (request: Request<Body>): Data | Told<Data> | Promise<Data | Told<Data>>
  /** How many bytes may be sent, where `usualBody` is too little. */
  longestBody?: number
}

/** An answer that comes with a word for the user. */
export class Told<Data> {
  constructor(
    readonly message: string,
    readonly data: Data
  ) {}
}

/** What is longer holds up everybody while it is read, so it is refused unread. */
export const usualBody = 2 ** 18

/** A handler for what people have collected over the years. Only those with a login may send that much. */
export const upToMegabytes = <Body, Data>(most: number, handler: Handler<Body, Data>): Handler<Body, Data> =>
  Object.assign(handler, { longestBody: most * 2 ** 20 })

/** The handlers of some of the contract's paths. */
export type Handlers<Api> = {
  [Path in keyof Api]: Api[Path] extends { body: infer Body; data: infer Data } ? Handler<Body, Data> : never
}

/** What the user is told instead of an answer. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code: number = refusalCodes.refused,
    /** What the app needs to lead on from there. */
    readonly data: unknown = null
  ) {
    super(message)
  }
}
