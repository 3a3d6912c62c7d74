/** The server writes some texts with HTML character entities: "&amp;" is "&" to the reader. */
export function decodeEntities(text: string) {
  if (!text.includes('&')) return text
  // A text field takes entities, and markup as plain text.
  const field = document.createElement('textarea')
  field.innerHTML = text
  return field.textContent
}
