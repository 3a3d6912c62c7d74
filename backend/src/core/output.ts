/**
 * Without this a full disk or a closed terminal would end the server with the next line that it prints. What went wrong
 * first is told as soon as something can be told again.
 */
export function outliveOutput(stream: NodeJS.WriteStream, patience = 10_000) {
  let first: string | undefined
  let waiting = false

  stream.on('error', (error) => {
    first ??= `Since ${new Date().toISOString()} lines are missing here: ${error.message}`
    if (waiting) return
    waiting = true
    setTimeout(tell, patience).unref()
  })

  function tell() {
    waiting = false
    stream.write(`${first}\n`, (error) => {
      if (!error) first = undefined
    })
  }
}
