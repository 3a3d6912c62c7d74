import { computed, ref, watch } from 'vue'
import type {
  AppleTransaction,
  PayOrderInfo,
  PayProduct,
  PaymentChannel,
  PayRequest,
  ProductType
} from '@korvani/contract'
import { processing } from '@/account/processing'
import { openWechatMiniProgram } from '@/core/births/share'
import { request } from '@/core/requests/request'
import { useLoaded } from '@/core/requests/useLoaded'
import { getUserInfo, requireLogin } from '@/core/session/account'
import { popModalConfirm } from '@/core/sheets'
import { s2t } from '@/core/words/s2t'
import { hideLoading, showLoading, toast } from '@/platform/feedback'
import { onPageShow, onPullDown } from '@/platform/pages'
import type { PaymentServices } from '@/platform/payment'
import { useApp } from '@/store/app'
import { useLogin, usePay } from '@/store/server'
import { appChannels, awaitMoney, chooseChannel, findPaymentServices, handOver } from '../payment/pay'
import { useHandedLogin } from './useHandedLogin'

type Channel = Pick<PaymentChannel, 'type'> & Partial<PaymentChannel>

/** Coins or vouchers, of which the user chooses one and pays for it. */
export function useSale(productType: ProductType, productNo: string) {
  const login = useLogin()
  const app = useApp()
  const order_type = productType === 1 ? 3 : 6

  const products = useLoaded('/Pay/ProductList', () => ({ product_type: productType, product_no: productNo }))
  const list = computed(() => products.data.value?.list ?? [])
  const tapped = ref<number>()
  const position = computed({
    get: () =>
      tapped.value ??
      Math.max(
        0,
        list.value.findLastIndex((product) => product.productNo === productNo)
      ),
    set: (to) => (tapped.value = to)
  })

  const { buyer, isUndecided } = useHandedLogin()
  const refresh = () => isUndecided.value || (requireLogin() && getUserInfo())
  onPageShow(refresh)
  onPullDown(refresh)
  watch([() => !login.loginInfo, isUndecided], () => isUndecided.value || requireLogin())

  function buy() {
    const product = list.value[position.value]
    if (!requireLogin()) return
    if (product) chooseChannel(channels(), (channel) => payThrough(channel, product))
    else toast(s2t('没有找到这个商品'))
  }

  function channels(): readonly Channel[] {
    if (app.platform !== 'ios') return appChannels
    const offered = usePay().payablity.channels.filter(({ type }) => productType === 1 || !isElsewhere(type))
    return offered.length ? offered : [{ type: 'apple-in' }]
  }

  async function payThrough({ type, id }: Channel, { productNo: product_id }: PayProduct) {
    if (isElsewhere(type)) return buyElsewhere(type, id)
    const services = await findPaymentServices()
    if (!services) return
    if (type === 'apple-in') return buyFromApple(services, product_id)
    const path = type === 'weixin-app' ? '/Pay/GetWeiXinPaymentAPP' : '/Pay/GetAliPaymentAPP'
    const { code, data } = await processing(() =>
      request.post<typeof path>(path, payRequest({ order_type, product_id, num: 1 }))
    )
    const before = holdings()
    if (code !== 0 || !(await handOver(services, data))) return
    await awaitMoney(async () => (await getUserInfo()) && holdings() !== before)
  }

  /** What the user has bought shows in the login record. */
  function holdings() {
    const held = login.loginInfo
    return JSON.stringify([held?.user.coin_num, held?.report_voucher_num, held?.user_data_product_nums])
  }

  async function buyFromApple({ appStore }: PaymentServices, productId: string) {
    showLoading(s2t('充值中请勿离开'), { mask: true })
    const transaction = await appStore.buy(productId).finally(hideLoading)
    if (transaction) await receive(appStore, transaction)
    else popModalConfirm({ content: '支付失败', showCancel: false })
  }

  /** One that the server did not take stays on the phone, for `restore`. */
  async function receive(appStore: PaymentServices['appStore'], transaction: AppleTransaction) {
    const { transactionReceipt, transactionIdentifier, payment } = transaction
    const { code, msg } = await processing(() =>
      request.post(
        '/Pay/ApplePay',
        {
          ...payRequest({ order_type, product_id: payment.productid, num: 1 }),
          pay_channel: 2,
          transaction_receipt: transactionReceipt,
          transaction_identifier: transactionIdentifier
        },
        { showToast: false }
      )
    )
    toast(s2t(msg))
    if (code !== 0) return
    await appStore.finish(transaction)
    await getUserInfo()
  }

  /** Finds what was paid in the App Store and never arrived. */
  async function restore() {
    if (!requireLogin()) return
    const services = await findPaymentServices()
    if (!services) return
    const { appStore } = services
    showLoading(s2t('正在找回交易'), { mask: true })
    const transactions = await appStore.restore().catch(() => undefined)
    hideLoading()
    if (!transactions) return toast(s2t('很遗憾没有找到'))
    toast(s2t('找到交易，开始处理'))
    for (const transaction of transactions) {
      if (String(transaction.transactionState) === '1') await receive(appStore, transaction)
      else if (String(transaction.transactionState) === '2') await appStore.finish(transaction)
    }
    toast(s2t('处理完毕'))
  }

  return { products, position, buyer, buy, restore }
}

const isElsewhere = (type: PaymentChannel['type']) => type === 'weixin-mini' || type === 'h5'

/** Another edition of the app sells coins to the same user. */
function buyElsewhere(type: PaymentChannel['type'], id?: string) {
  const page = `/pagesA/coin-buy/coin-buy?resetToken=${useLogin().loginInfo?.token ?? ''}`
  if (type === 'weixin-mini') return openWechatMiniProgram(page, 0, id)
  location.assign(page)
}

const payRequest = (order_info: PayOrderInfo): PayRequest => ({
  env: 1,
  app_type: 1,
  app_id: '',
  pay_channel: 1,
  code: '',
  open_id: '',
  transaction_receipt: '',
  transaction_identifier: '',
  order_info
})
