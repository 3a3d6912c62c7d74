import type { WellnessApi } from '@korvani/contract'
import type { Answers } from '../core/answers'
import { dailyLuckAnswers } from './luck'

export const wellnessAnswers: Answers<WellnessApi> = {
  ...dailyLuckAnswers
}
