import type { SelfKnowledgeApi } from '@korvani/contract'
import type { Answers } from '../core/answers'
import { humanDesignAnswers } from './humanDesign/answers'
import { lifeNumberAnswers } from './lifeNumbers/answers'
import { mayanAnswers } from './mayan/answers'

/** One entry a system. */
export const selfKnowledgeAnswers: Answers<SelfKnowledgeApi> = {
  ...humanDesignAnswers,
  ...lifeNumberAnswers,
  ...mayanAnswers
}
