import type { ContentApi } from '@korvani/contract'
import { programme } from '../activities/programme'
import type { Answers } from '../core/answers'
import { columnSummaries, recommendedArticles } from './articles'
import { banners } from './banners'

export const contentAnswers: Answers<ContentApi> = {
  '/Index/IndexContentDataEtcd': () => ({
    banner_list: banners,
    cms_recommend: { articles: recommendedArticles(), columns: columnSummaries() },
    activity_recommend: {
      // The list of activities has the others.
      activities: programme()
        .slice(0, 2)
        .map(({ id, cover, title, datetime, desc_tag }) => ({
          id,
          cover,
          title,
          datetime,
          desc_tag
        }))
    }
  })
}
