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

/**
 * The built-in styles and after them the user's own. One is chosen by its position in this list; where the
 * list has become shorter than that, it is the first again.
 */
export function useStyleList<Style extends { name: string }, Custom extends Style>(choice: StyleChoice<Style, Custom>) {
  const custom = shallowRef(choice.loadCustom())
  onStoredElsewhere(choice.customKey, () => (custom.value = choice.loadCustom()))
  const styles = computed(() => [...choice.builtin, ...custom.value])
  const chosenStyle = () => styles.value[choice.chosen()]

  function keepChoiceInList() {
    if (!chosenStyle()) choice.choose(0)
  }
  keepChoiceInList()

  return {
    names: computed(() => styles.value.map(({ name }) => ({ name }))),
    style: computed(() => (chosenStyle() ?? choice.builtin[0]) as Style),
    replaceCustom(list: Custom[]) {
      void writeStored(choice.customKey, list)
      custom.value = choice.loadCustom()
      keepChoiceInList()
    }
  }
}
