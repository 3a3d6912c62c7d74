import { useApp } from '@/store/app'
import { routes } from './routes/table'

const titles = new Map(routes.map(({ path, title }) => [path, title]))

/** The title that a page opens with; empty when only the page itself knows it. */
export function routeTitle(route: string): string {
  const title = titles.get(route) ?? ''
  if (typeof title === 'string') return title
  return title[useApp().language === 'zh-Hant' ? 1 : 0]
}
