import { categoryTitles } from './categoryTitles'

/** A category of the research library, with those below it. */
export interface Category {
  title: string
  list: readonly Category[]
}

const all = 'All'
const node = (title: string, list: readonly Category[] = []): Category => ({ title, list })
/** Every list begins with the way to leave the choice open. */
const withAll = (levels: number, list: readonly Category[] = []): Category[] => [
  node(all, levels > 1 ? withAll(levels - 1) : []),
  ...list
]
const leaves = (titles: string) => titles.replaceAll('\n', '').split('|')

export const researchCategoryTree: readonly Category[] = withAll(
  3,
  Object.entries(categoryTitles).map(([title, seconds]) =>
    node(
      title,
      withAll(
        2,
        Object.entries(seconds).map(([second, titles]) =>
          node(
            second,
            withAll(
              1,
              leaves(titles).map((leaf) => node(leaf))
            )
          )
        )
      )
    )
  )
)

/** The lists that a choice, a position on each level, was made from. */
export function categoryColumns([top = 0, second = 0]: readonly number[]) {
  const seconds = researchCategoryTree[top]?.list ?? []
  return [researchCategoryTree, seconds, seconds[second]?.list ?? []]
}

/** The titles as the server takes them. "All" ends the way. */
export function categoryPath(category: readonly number[]) {
  const end = category.indexOf(0)
  const chosen = end < 0 ? category : category.slice(0, end)
  const columns = categoryColumns(category)
  return chosen.flatMap((position, level) => columns[level]?.[position]?.title ?? [])
}

/** The title on the last level alone. */
export const categoryLabel = (category: readonly number[]) =>
  categoryColumns(category)[2]?.[category[2] ?? 0]?.title ?? all
