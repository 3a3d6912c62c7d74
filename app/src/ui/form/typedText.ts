/**
 * What a field holds after it was typed into, cut to its length; nothing while an input method still puts characters
 * together, whose letters would count. To be asked at `input` and at `compositionend`.
 */
export function typedText(event: Event, { length, digits = false }: { length?: number; digits?: boolean }) {
  if ((event as InputEvent).isComposing) return undefined
  const input = event.target as HTMLInputElement
  const text = (digits ? input.value.replace(/\D/g, '') : input.value).slice(0, length)
  if (input.value !== text) input.value = text
  return text
}
