/** Looks for a text in others, in capitals or not. It may be a regular expression; one that is none counts as it stands. */
export function textFinder(sought: string) {
  const expression = expressionOf(sought)
  return (text = '') => expression.test(text)
}

function expressionOf(sought: string) {
  try {
    return new RegExp(sought, 'i')
  } catch {
    return new RegExp(sought.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&'), 'i')
  }
}
