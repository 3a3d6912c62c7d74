import { newsOfYes } from './examples'
import { partsOf } from './forms'

/** What somebody may or may not do: 去 of 去不去, 换车 of 要不要换车. Empty if that takes many words. */
export function deedIn(question: string) {
  const asked = question.replace(/要不要|应?该不该|应不应该|可不可以|有没有必要|需不需要/, '该')
  const [, verb, object] = /(.)不\1([^，。\s不]{0,4})$/.exec(asked) ?? []
  const [, named = ''] = /该(?:[再先就]|继续)?([^，。\s]{1,7}?)[了吗吧]*$/.exec(asked) ?? []
  const deed = verb ? `${verb}${object}` : named
  return /[我你的]/.test(deed) ? '' : deed.replace(/(?<=.)[好了]$/, '')
}

/** The question's own words for good and bad news. `isClear`: whether it is certain which is which. */
export function wordsFor(question: string) {
  const [yes, no] = yesAndNo(question)
  const news = newsOfYes(question)
  return { ...(news === 'bad' ? { hoped: no, feared: yes } : { hoped: yes, feared: no }), isClear: Boolean(news) }
}

function yesAndNo(question: string): [string, string] {
  if (isLongAgo(question)) return ['有过', '没有']
  const [, does, well] = /([^值记觉懂晓舍])不\1得([^，。\s]{1,2})/.exec(question) ?? []
  if (does && well) return [`${does}得${well}`, `${does}不${well}`]
  const [, did, done] = managed.exec(question) ?? []
  if (did && done) return [`${did}得${done}`, `${did}不${done}`]
  const [, past] = /(?<!有[^，。\s]*)([^，。\s是会有能的我你他她候]{1,2})了吗$/.exec(question) ?? []
  if (past) return [`${past}了`, '还没有']
  const [, either, rest = ''] = /(.)[不没]\1([^，。\s我你他她它的]{1,2}$)?/.exec(question) ?? []
  const [said] = modals.exec(question) ?? last.exec(question) ?? verbs.exec(question) ?? [either ? either + rest : '是']
  return [said, said === '有' ? '没有' : `不${said}`]
}

/** 适应得来, 走得下去: what somebody may or may not manage. */
const managed =
  /(适应|坚持|忍受|支撑|[^觉值懂记晓舍会能可还])得([回起过下出]来|[下出回过]去|[到见着回起完来了动住上下出成过清通久及远掉赢惯])/

const modals =
  /(?<!(?<![今明后])年|[机开聚约社学工协晚唱乐体])会(?!议|计|员|所)|能|有(?!.{1,6}的.*[会能])|(?<![总还可但就要])是/

/** What a question ends with counts more than what it mentions before. */
const last =
  /(算数|开心|幸福|快乐|习惯|值得?|靠谱|可信|顺利|合适|适合|一样|满意|单身|划算|值钱|安全|管用|有用|危险|好[看吃玩喝用听走]|好相处|可行|行|好|对|准|忙|难|贵|晚|大|小|多|高|久|深|真|稳|够)(?=吗$)/

const verbs =
  /知道|喜欢(?!的)|爱(?!豆|好|吃)|愿意|同意|在意|适合|合适|值得|靠谱|可信|顺利|在乎|记得|想(?=[我你他她它念不吗]|$)|(?<![不好])[想怕像恨懂肯敢配缺](?=[^，。\s]{0,4}吗?$)/

/** The two options of a choice. */
export function optionsIn(question: string): [string, string] | undefined {
  const parts = partsOf('choose', question)
  const [one, other] = parts.map((option) =>
    option
      .replace(leading, '')
      .replace(/^(.{2,}选|[选报填])(?=.)/, '')
      .replace(/(?<!自)我/g, '你')
  )
  if (!one || !other) return undefined
  const isNowOrLater = parts[0]?.includes('现在') && /^(再|等|以后|年后|过|[明下晚]|[压囤熬拖存])/.test(other)
  return [isNowOrLater ? `现在${one.replace(/^.*现在/, '')}` : trimmed(one, other), other]
}

/** Of 五一去洛阳还是去泉州 the first option is 去洛阳, of 婚期定十月还是腊月 it is 十月. */
function trimmed(one: string, other: string) {
  const start = one.lastIndexOf(other.slice(0, 1))
  return start >= 0 ? one.slice(start) : one.replace(/^.+([买定配选坐叫穿喝吃用点填]|[拿收]到|送[他她]?)(?=..)/, '')
}

/** What precedes the first option: 我今晚该, 他到底是. */
const leading =
  /^.*(是|该|毕业后|(?<!不)适合|选择|志愿|到底|究竟|今晚|今[天年]|明[天年]|[早中晚]上|中午|周末|现在(?!就)|了(?=[选报填学]))(吃|选|买|填|报)?(?=[^的])/

/** 他爱过我吗. Only texts about what is over fit. */
export const isLongAgo = (question: string) =>
  /[爱欢想恨怨怪哭悔骗心真乎意抱陪等找去来看见提说]过[我他她]?(吗|$)/.test(question)
