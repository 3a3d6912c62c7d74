import type { LoginInfo } from '@korvani/contract'
import { useBirthInfos } from '@/store/birthInfos'
import { birthOfUser } from '@/store/birthRecord'
import { getUserSunSign } from '@/zodiac/sunSign'

/** The user's signs as far as they are known, else 0. The Sun's can also be read from the user's own birth. */
export function toldSigns({ sun, moon, asc }: LoginInfo['user']) {
  const { chartBirth, birthInfoList } = useBirthInfos()
  const own = birthOfUser([chartBirth, ...birthInfoList])
  return { sun: sun || (own ? getUserSunSign(own) : 0), moon, asc }
}
