/** Part of the body of whatever must not happen twice: the server does each press of a button once. */
export interface Press {
  press_id: string
}
