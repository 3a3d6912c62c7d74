import type { WellnessApi } from '@korvani/contract'
import type { Answers } from '../core/answers'
import { confidedAnswers } from './confided'
import { dailyLuckAnswers } from './luck'
import { meditationAnswers } from './meditations'
import { wishAnswers } from './wishes/answers'

export const wellnessAnswers: Answers<WellnessApi> = {
  ...confidedAnswers,
  ...dailyLuckAnswers,
  ...meditationAnswers,
  ...wishAnswers
}
