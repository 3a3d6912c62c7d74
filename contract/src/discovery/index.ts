import type { HumanDesignApi } from './humanDesign'
import type { LifeNumberApi } from './lifeNumbers'
import type { MayanApi } from './mayan'

export * from './humanDesign'
export * from './lifeNumbers'
export * from './mayan'
export * from './shared'

/** What people read about themselves, with its paths. */
export type DiscoveryApi = HumanDesignApi & LifeNumberApi & MayanApi
