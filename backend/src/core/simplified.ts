import { Converter } from 'opencc-js/t2cn'

/** What somebody wrote, in the characters of our own texts. */
export const toSimplified = (text: string) => convert(text).replace(going, '着')

const convert = Converter({ from: 't', to: 'cn' })

/** Taiwan writes 活著, which the common table leaves as it is for the sake of 著名 and 名著. */
const going = /(?<![名原巨土显专论编合])著(?![名作述称书])/g
