import { computed, shallowRef } from 'vue'
import { onStoredElsewhere, writeStored } from '@/platform/storage'
import { copy } from './fields'

/** One row a field, one column a style. */
export const styleColumn = <Field extends string>(rows: Record<Field, string>, column: number) =>
  Object.fromEntries(
    Object.entries<string>(rows).map(([field, values]) => [field, values.split(' ')[column]])
  ) as Record<Field, string>

/** The fields of `initial`, each with the value that `part` has for it, and no others. */
export const completeStyle = <Style extends object>(initial: Style, part: Partial<Style>) =>
  Object.fromEntries(
    Object.entries(copy(initial)).map(([field, value]) => [field, part[field as keyof Style] ?? value])
  ) as Style

interface StyleChoice<Style, Custom> {
  builtin: Style[]
  /** The storage key of the user's own styles. */
  customKey: string
  loadCustom: () => Custom[]
  chosen: () => number
  choose: (position: number) => void
}

/** What styles that follow the user carry with them. */
interface Followed {
  id?: number
  is_del?: 0 | 1
}

/**
 * The built-in styles and after them the user's own, without those that only wait for the account to hear of their
 * deletion. One is chosen by its position in this list; it stays chosen when others come and go, and when it goes
 * itself, the first takes its place.
 */
export function useStyleList<Style extends { name: string }, Custom extends Style & Followed>(
  choice: StyleChoice<Style, Custom>
) {
  const custom = shallowRef(choice.loadCustom())
  onStoredElsewhere(choice.customKey, () => (custom.value = choice.loadCustom()))
  const styles = computed((): (Style & Followed)[] => [
    ...choice.builtin,
    ...custom.value.filter(({ is_del }) => is_del !== 1)
  ])
  const chosenStyle = () => styles.value[choice.chosen()]

  /** `id` is that of the chosen style before the list changed. Built-in ones have none, and never move. */
  function keepChoice(id = chosenStyle()?.id) {
    const now = chosenStyle()
    if (now && now.id === id) return
    choice.choose(
      id === undefined
        ? 0
        : Math.max(
            0,
            styles.value.findIndex((style) => style.id === id)
          )
    )
  }
  keepChoice()

  return {
    names: computed(() => styles.value.map(({ name }) => ({ name }))),
    style: computed(() => (chosenStyle() ?? choice.builtin[0]) as Style),
    /** The user's own as they are stored, with their marks. */
    custom,
    replaceCustom(list: Custom[]) {
      const id = chosenStyle()?.id
      void writeStored(choice.customKey, list)
      custom.value = choice.loadCustom()
      keepChoice(id)
    }
  }
}
