import { nextTick } from 'vue'
import { showToast as drawToast, type ToastOptions } from 'vant/es/toast'
// One by one: their bundled styles bring an icon font of 30 KB that nothing here shows.
import 'vant/es/style/base.css'
import 'vant/es/button/index.css'
import 'vant/es/dialog/index.css'
import 'vant/es/loading/index.css'
import 'vant/es/overlay/index.css'
import 'vant/es/popup/index.css'
import 'vant/es/toast/index.css'

export { closeToast } from 'vant/es/toast'
export { showConfirmDialog, showDialog } from 'vant/es/dialog'

/** Drawn as a dialog that nobody could answer; so it is made a message, which is read out and not stepped into. */
export function showToast(options: ToastOptions) {
  drawToast(options)
  void nextTick(() => {
    const message = document.querySelector('.van-toast')
    message?.setAttribute('role', 'alert')
    message?.removeAttribute('tabindex')
  })
}
