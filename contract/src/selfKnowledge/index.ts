import type { MayanApi } from './mayan'

export * from './mayan'
export * from './shared'

/** What people read about themselves, with its paths. */
export type SelfKnowledgeApi = MayanApi
