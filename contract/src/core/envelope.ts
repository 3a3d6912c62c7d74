/** The body of every reply. */
export interface ResponseEnvelope<Data = unknown> {
  /** 0 is success. */
  code: number
  /** Told to the user. */
  msg: string
  data: Data
}

/** What a refusal's `code` says. Codes of one path may mean something else on another. */
export const refusalCodes = {
  refused: 1,
  /** The house system has no answer there: another one has. */
  noHouses: 2,
  /** The same was asked last time, and a reading of it is kept. Whoever wants another one asks again. */
  askedBefore: 2,
  /** Whoever wrote this is in danger: the app shows the help until it is read. */
  danger: 3,
  /** Asked for the login itself, the app drops it without a word. */
  loginGone: 101,
  /** The app tells the user and drops the login. */
  loginNeeded: 401,
  unknownPath: 404,
  /** There is no such lesson: the app leads home. */
  noLesson: 10031,
  /** It comes with the number of the course to be bought, where the app leads. */
  courseNotBought: 10032,
  failed: 500
}
