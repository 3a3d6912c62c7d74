/** Amounts come in fen. */
export const yuan = (fen: number) => `¥${(fen / 100).toFixed(2)}`
