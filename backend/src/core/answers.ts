import type { GenericSchema } from 'valibot'
import type { User } from '../account/users'
import type { Database } from './database'
import type { Settings } from './settings'

/** What one server holds. */
export interface House {
  db: Database
  settings: () => Settings
}

export interface Question<Body> extends House {
  /** What was sent, after a check of its shape. There is no other way to it. */
  read<Checked extends Body>(shape: GenericSchema<unknown, Checked>): Checked
  /** Some of it, for answers that need one thing or another. The address's parameters are there too. */
  readPart: ReadPart
  /** Who asks. Refuses those who are not logged in. */
  user(): User
  /** Who asks, for answers that everybody gets. */
  visitor(): User | undefined
}

export type ReadPart = <Checked>(shape: GenericSchema<unknown, Checked>) => Checked

type Answer<Body, Data> = (question: Question<Body>) => Data | Promise<Data>

/** The answers to some of the contract's paths. */
export type Answers<Api> = {
  [Path in keyof Api]: Api[Path] extends { body: infer Body; data: infer Data } ? Answer<Body, Data> : never
}

/** What the user is told instead of an answer. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code: number = refusalCodes.refused
  ) {
    super(message)
  }
}

export const refusalCodes = {
  refused: 1,
  /** Asked for the login itself, the app drops it without a word. */
  loginGone: 101,
  /** The app tells the user and drops the login. */
  loginNeeded: 401,
  unknownPath: 404,
  failed: 500
}
