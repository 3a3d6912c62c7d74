/** The body of every reply. */
export interface ResponseEnvelope<Data = unknown> {
  /** 0 is success. */
  code: number
  /** Told to the user. */
  msg: string
  data: Data
}
