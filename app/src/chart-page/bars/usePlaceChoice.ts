import { computed, reactive, shallowRef } from 'vue'
import { checkLocationService, getLocationWithPermission } from '@/core/places/location'
import { loadRegions } from '@/core/places/regions'
import { popActionSheet, popModalAddress } from '@/core/sheets'
import { s2t } from '@/core/words/s2t'
import { localZoneName, readDate, zoneOffsetOf } from '@/platform/dates'
import { toast } from '@/platform/feedback'
import { offerToPages, openPage } from '@/platform/pages'
import type { BirthInfo } from '@/store/birthInfos'
import { defaultPlace } from '@/store/defaultPlace'

export type PlaceChoice = ReturnType<typeof usePlaceChoice>

/** A place of the birth record, which it follows, or one of its own, whose time zone may have a name. */
type Source = 'birth' | 'residence' | { name: string; lat: number; lng: number; zone: number | string }

/**
 * The place from which a page looks at the sky, for `LocationChooseBar` to show and change: the default one at first.
 * `onRecordPlace` hears when the user takes one of the birth's two places. Where nothing else on the page names the
 * birth, `whose` says it.
 */
export function usePlaceChoice(
  birth: () => BirthInfo,
  onRecordPlace?: (of: 'birth' | 'residence') => unknown,
  whose = ''
) {
  const own = (name: string, { lat, lng }: { lat: number; lng: number }, zone: number | string = localZoneName()) => ({
    name,
    lat: toHundredth(lat),
    lng: toHundredth(lng),
    zone
  })
  const initial = own('默认地点', defaultPlace, zoneOfChina)
  const source = shallowRef<Source>(initial)
  const place = computed(() => {
    const { lat, lng, birthZone, latCurrent, lngCurrent, zoneCurrent } = birth()
    if (source.value === 'birth') return { name: `${whose}出生地`, lat, lng, zone: birthZone }
    if (source.value === 'residence')
      return { name: `${whose}居住地`, lat: latCurrent, lng: lngCurrent, zone: zoneCurrent }
    return source.value
  })

  /** Once the device has been asked, or the user has chosen, nobody is asked unbidden. */
  let settled = false

  function takeFromRecord(of: 'birth' | 'residence') {
    source.value = of
    onRecordPlace?.(of)
  }

  async function locate() {
    checkLocationService()
    const before = source.value
    try {
      const position = await getLocationWithPermission()
      // A phone takes its time, in which the user may have chosen something else.
      if (source.value === before) source.value = own('自动定位', position)
      settled = true
    } catch {
      toast(s2t('自动定位失败'), { duration: 500 })
      setTimeout(checkLocationService, 500)
    }
  }

  /** Asks the device without having been told to; where it doesn't answer, the residence is the best guess. */
  async function locateAtFirst() {
    if (settled) return
    settled = true
    checkLocationService()
    const position = await getLocationWithPermission().catch(() => undefined)
    // Meanwhile the user may have chosen.
    if (source.value === initial) source.value = position ? own('自动定位', position) : 'residence'
  }

  function takeByHand(found: { lat: number; lng: number }, zone?: number | string) {
    source.value = own('手动定位', found, zone)
    settled = true
  }
  offerToPages({
    setAddress: takeByHand,
    setAddressBySearch: (found: { lat: number; lng: number; zoneId: number; zoneName: string }) =>
      takeByHand(found, found.zoneId ? found.zoneName : undefined)
  })

  async function chooseByHand() {
    const { lat, lng } = place.value
    const otherWays: Record<string, () => unknown> = {
      searchCity: () => openPage('/pagesA/city-search/city-search?type=1'),
      naviToSetAddress: () =>
        openPage('/pagesA/address-edit/address-edit?type=1', { place: { address: '手动定位', lng, lat } })
    }
    popModalAddress({
      title: '选择地点',
      showMore: true,
      range: await loadRegions(),
      success: (found) => takeByHand(found, zoneOfChina),
      fail: (reason) => otherWays[reason]?.()
    })
  }

  function choose() {
    const ways = [() => takeFromRecord('birth'), () => takeFromRecord('residence'), locate, chooseByHand]
    popActionSheet({
      title: '请选择',
      itemList: [`${whose}出生地`, `${whose}居住地`, '自动定位', '手动定位'],
      success: ({ tapIndex }) => ways[tapIndex]?.()
    })
  }

  return reactive({
    name: computed(() => place.value.name),
    lat: computed(() => place.value.lat),
    lng: computed(() => place.value.lng),
    /** What clocks show there on a day, in hours west of UTC. */
    zoneOn(date: string) {
      const { zone } = place.value
      return typeof zone === 'number' ? zone : zoneOffsetOf(zone, readDate(`${date} 12:00`))
    },
    choose,
    locateAtFirst
  })
}

/** The default place and the regions to choose from lie there, wherever the phone is. */
const zoneOfChina = -8

const toHundredth = (degrees: number) => Math.round(degrees * 100) / 100
