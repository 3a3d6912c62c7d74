/** Records travel to other pages, and out of the app in shares, as one parameter of the address. */
export const json2urlStr = (record: unknown) => encodeURIComponent(JSON.stringify(record))

/** Takes the parameter as it stands in an address, and as a page is given it: already decoded. */
export function urlStr2Json<Value>(text: string): Value | undefined {
  try {
    return JSON.parse(text.startsWith('%') ? decodeURIComponent(text) : text) as Value
  } catch (error) {
    console.warn('urlStr2Json err', error)
    return undefined
  }
}
