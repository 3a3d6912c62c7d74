import { deviceInfo } from '@/platform/device'
import {
  currentPosition,
  isLocationEnabled,
  openLocationSettings,
  requestLocationPermission,
  type Position
} from '@/platform/location'
import { usePermission } from '@/store/app'
import { popModalConfirm } from '../sheets'

/** The device's place. Where it is refused, the phone is asked for the permission, which helps the next time. */
export async function getLocationWithPermission(): Promise<Position> {
  try {
    return await currentPosition()
  } catch (failure) {
    void requestLocationPermission().then((answer) => {
      if (answer !== undefined) usePermission().setPermissionLocation(answer)
    })
    throw failure
  }
}

/**
 * Explains on Android what the place is for, and leads to the phone's settings where its location is switched off or
 * refused to the app.
 */
export function checkLocationService() {
  const permission = usePermission()
  if (!isLocationEnabled()) {
    popModalConfirm({
      title: '提示',
      content: '正在进行天文计算，需要您的地理经纬度，请打开定位服务功能。',
      success: openLocationSettings
    })
  } else if (deviceInfo().system === 'android' && permission.permissionLocation === 0) {
    popModalConfirm({
      title: 'Korvani对地理位置权限申请说明',
      content: 'Korvani将根据地理位置进行天文数据的计算。',
      success: () => permission.setPermissionLocation(1)
    })
  }
}
