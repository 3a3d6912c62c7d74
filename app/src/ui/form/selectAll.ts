/**
 * For a field's `focus`: what is typed next replaces the number that stands there. Waits until the tap is over, because
 * WebKit then puts the caret where the finger was. What was typed in the meantime stays unselected: the next key would
 * delete it.
 */
export function selectAll({ target }: Event) {
  const field = target as HTMLInputElement
  const found = field.value
  setTimeout(() => field.value === found && field.select())
}
