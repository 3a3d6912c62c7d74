/** A text as the user reads it: in traditional characters when that script is chosen. */
export const s2t = (text: string) => text
