/** Without its province, which says least. */
export const shortAddress = (address: string) => address.split(',').slice(-2).join(' ')
