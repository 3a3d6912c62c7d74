/** Takes the parameters that hold a record or a list out of an address. */
export function unpack(address: string) {
  const [path = '', query = ''] = address.split(/\?(.*)/s)
  const parameters = new URLSearchParams(query)
  const records: Record<string, unknown> = {}
  for (const [name, text] of [...parameters]) {
    const record = /^\s*[[{]/.test(text) ? parse(text) : undefined
    if (record === undefined) continue
    records[name] = record
    parameters.delete(name)
  }
  if (!Object.keys(records).length) return { url: address, records }
  const rest = parameters.toString()
  return { url: rest ? `${path}?${rest}` : path, records }
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}
