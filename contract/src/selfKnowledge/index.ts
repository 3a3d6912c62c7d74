import type { LifeNumberApi } from './lifeNumbers'
import type { MayanApi } from './mayan'

export * from './lifeNumbers'
export * from './mayan'
export * from './shared'

/** What people read about themselves, with its paths. */
export type SelfKnowledgeApi = LifeNumberApi & MayanApi
