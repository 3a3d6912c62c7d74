/** A record as one parameter of an address, for links that leave the app. Pages find it among what they are handed. */
export const json2urlStr = (record: unknown) => encodeURIComponent(JSON.stringify(record))
