import type { DiscoveryApi } from '@korvani/contract'
import type { Handlers } from '../core/handlers'
import { humanDesignHandlers } from './human-design/handlers'
import { lifeNumberHandlers } from './life-numbers/handlers'
import { mayanHandlers } from './mayan/handlers'

export const discoveryHandlers: Handlers<DiscoveryApi> = {
  ...humanDesignHandlers,
  ...lifeNumberHandlers,
  ...mayanHandlers
}
