import type { ArticleSummary, ColumnSummary } from '@korvani/contract'
import { texts } from '../core/texts'

interface Library {
  columns: { id: number; title: string; sub_title: string; author: string; description: string }[]
  articles: { id: number; column: number; title: string; brief: string; tags: string[]; body: string }[]
}

const library = texts<Library>('library/articles')

const columnCovers: Readonly<Record<number, string>> = { 1: 'charts', 2: 'seasons', 3: 'tonight' }

export const columnSummaries = (): ColumnSummary[] =>
  library().columns.map(({ id, title, sub_title, author }) => ({
    id,
    title,
    cover: `/static/app/columns/${columnCovers[id]}.svg`,
    author_nick: author,
    author_desc: sub_title
  }))

/** The articles that the home page begins with, and the pictures drawn for them. */
const recommended = [
  { id: 1, cover: 'moon-window' },
  { id: 15, cover: 'backward-planet' },
  { id: 8, cover: 'four-of-five' },
  { id: 13, cover: 'asked-card' }
]

export function recommendedArticles(): ArticleSummary[] {
  const { articles, columns } = library()
  return recommended.flatMap(({ id, cover }, index) => {
    const article = articles.find((candidate) => candidate.id === id)
    const column = columns.find((candidate) => candidate.id === article?.column)
    if (!article || !column) return []
    return {
      title: article.title,
      column_title: column.title,
      account_name: column.author,
      cover: `/static/app/articles/${cover}.svg`,
      style: index === 0 ? 1 : 0,
      url: `/pagesC/article/article?id=${id}`
    }
  })
}
