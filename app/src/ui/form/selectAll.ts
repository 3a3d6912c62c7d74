/**
 * For a field's `focus`: what is typed next replaces the number that stands there. Waits until the tap is over, because
 * WebKit then puts the caret where the finger was.
 */
export const selectAll = ({ target }: Event) => setTimeout(() => (target as HTMLInputElement).select())
