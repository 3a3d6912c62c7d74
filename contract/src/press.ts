/** Part of the body of whatever moves money, coins or vouchers: the server books each press of a button once. */
export interface Press {
  press_id: string
}
