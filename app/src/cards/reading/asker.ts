import { useBirthInfos } from '@/store/birthInfos'

/** Who asks, for the readings that take note of it: known where exactly one birth is said to be the user's own. */
export function asker() {
  const own = useBirthInfos().birthInfoList.filter(({ type, isDel }) => type === 0 && !isDel)
  const [birth] = own
  return birth && own.length === 1 ? { gender: birth.sex, birthday: birth.date } : { gender: 0, birthday: '' }
}
