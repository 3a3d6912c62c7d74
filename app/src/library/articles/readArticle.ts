import type { ArticleSummary } from '@korvani/contract'
import { openPage } from '@/platform/pages'

/** Our own articles have a page of the app, all others are shown as the web has them. */
export const readArticle = (article: ArticleSummary) =>
  article.url.startsWith('/') ? openPage(article.url) : openPage('/pages/web-page/web-page', { item: article })
