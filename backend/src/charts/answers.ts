import * as v from 'valibot'
import type { ChartApi } from '@korvani/contract'
import type { Answers } from '../core/answers'
import { kinds } from './kinds'

export const chartAnswers: Answers<ChartApi> = {
  '/Astro/ChartData': ({ readPart }) => {
    const { chartName } = readPart(
      v.object({ chartName: v.picklist(Object.keys(kinds) as (keyof typeof kinds)[], '没有这种星盘') })
    )
    return kinds[chartName](readPart)
  }
}
