import type { WellnessApi } from '@korvani/contract'
import type { Handlers } from '../core/handlers'
import { confidedHandlers } from './confided'
import { dailyLuckHandlers } from './luck'
import { meditationHandlers } from './meditations'
import { wishHandlers } from './wishes/handlers'

export const wellnessHandlers: Handlers<WellnessApi> = {
  ...confidedHandlers,
  ...dailyLuckHandlers,
  ...meditationHandlers,
  ...wishHandlers
}
