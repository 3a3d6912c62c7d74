/** What to try when the server cannot be reached. */
export const networkWays = [
  '1.手机权限：检查手机是否有权限设置；',
  '2.DNS问题：切换手机网络（切换到wifi或手机网络）；',
  '3.APP问题：更新到最高版本试一下。'
]
