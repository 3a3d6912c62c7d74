import type { BirthGroup, ServerBirthInfo } from '@korvani/contract'
import type { SyncedKind } from '../core/synced'

// Of two copies the one changed last holds, whole.

export const births: SyncedKind<ServerBirthInfo> = {
  name: 'birth',
  marks: ({ id, is_del, update_time = 0 }) => ({ id, isDeleted: is_del === 1, rank: update_time, holds: 'newest' }),
  answer: (birth) => ({ ...birth, is_local: 0, is_del: 0 })
}

export const groups: SyncedKind<BirthGroup> = {
  name: 'birth-group',
  marks: ({ id, isDel, updateTime }) => ({ id, isDeleted: isDel === 1, rank: updateTime, holds: 'newest' }),
  answer: (group) => ({ ...group, isLocal: 0, isDel: 0, modified: 0 })
}
