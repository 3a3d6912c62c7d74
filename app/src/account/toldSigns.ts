import type { LoginInfo } from '@korvani/contract'
import { getUserSunSign } from '@/core/sunSign'
import { useBirthInfos } from '@/store/birthInfos'

/** The user's signs as far as they are known, else 0. The Sun's can also be read from the user's own birth. */
export function toldSigns({ sun, moon, asc }: LoginInfo['user']) {
  const { chartBirth, birthInfoList } = useBirthInfos()
  const own = [chartBirth, ...birthInfoList].find(({ type, setType, isDel }) => type === 0 && setType !== 0 && !isDel)
  return { sun: sun || (own ? getUserSunSign(own) : 0), moon, asc }
}
