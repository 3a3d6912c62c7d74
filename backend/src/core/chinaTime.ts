/** What a clock in China shows at a time, as "yyyy-MM-dd HH:mm:ss". */
export const timeInChina = (time: number) => new Date(time + 8 * 3_600_000).toISOString().slice(0, 19).replace('T', ' ')
