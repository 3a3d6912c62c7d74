import { isTraditional } from './language'
import { routes } from './routes/table'

type Message = string | readonly [simplified: string, traditional: string]

/** The texts of the app's frame that have a wording of their own in each script. */
const messages = {
  'tabbar.index': ['首页', '首頁'],
  'tabbar.charts': ['星盘', '星盤'],
  'tabbar.energy': '能量',
  'tabbar.sku': '商城',
  'tabbar.mine': '我的',
  'action.cancel': '取消',
  'action.confirm': ['确定', '確定']
} satisfies Record<string, Message>

const titles = new Map<string, Message>(routes.map(({ path, title }) => [path, title]))

export const translate = (key: keyof typeof messages) => inScript(messages[key])

/** The title that a page opens with; empty when only the page itself knows it. */
export const routeTitle = (route: string) => inScript(titles.get(route) ?? '')

const inScript = (message: Message) => (typeof message === 'string' ? message : message[isTraditional() ? 1 : 0])
