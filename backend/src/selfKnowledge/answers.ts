import type { SelfKnowledgeApi } from '@korvani/contract'
import type { Answers } from '../core/answers'
import { mayanAnswers } from './mayan/answers'

/** One entry a system. */
export const selfKnowledgeAnswers: Answers<SelfKnowledgeApi> = { ...mayanAnswers }
