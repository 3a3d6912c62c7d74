/** What the server answers to somebody who may be in danger, whatever was asked for. */
export interface Help {
  /** Danger is certain: nothing else matters then, and nothing is read. */
  stop?: string
  /** It is only likely: a line that stands under the reading. */
  help?: string
}
