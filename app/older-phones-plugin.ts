import { AtRule, list, type Declaration, type Plugin, type Rule } from 'postcss'

/** What the oldest phones' browsers lack, and what they show in its place. */
const missing = [
  { words: /color-mix\(/, test: '(color: color-mix(in srgb, red, red))', otherwise: unmixed },
  { words: /^clip$/, test: '(overflow: clip)', otherwise: () => 'hidden' },
  // What measures itself by its container stands in one that is nearly as wide as the phone.
  {
    words: /[\d.]cq[iw]\b/,
    test: '(width: 1cqi)',
    otherwise: (value: string) => value.replace(/([\d.]+)cq[iw]\b/g, 'calc($1 * min(0.93vw, 3.5px))')
  }
]

/**
 * Gives what the oldest phones cannot read a second form. It stands in a rule of its own: browsers find a value with a
 * variable in it wanting when it is too late to fall back on the line above.
 */
export function olderPhonesPlugin(): Plugin {
  return {
    postcssPlugin: 'older-phones',
    OnceExit(root) {
      root.walkRules((rule) => {
        if (isWithin(rule, /^supports$|keyframes$/)) return
        for (const { words, test, otherwise } of missing) {
          const unread = rule.nodes.filter(
            (node): node is Declaration => node.type === 'decl' && words.test(node.value)
          )
          if (!unread.length) continue
          const supports = new AtRule({ name: 'supports', params: `not ${test}` })
          supports.append(rule.clone({ nodes: unread.map((line) => line.clone({ value: otherwise(line.value) })) }))
          rule.after(supports)
        }
      })
    }
  }
}

const isWithin = ({ parent }: Rule, names: RegExp) => parent?.type === 'atrule' && names.test((parent as AtRule).name)

const mix = /color-mix\(((?:[^()]|\((?:[^()]|\([^()]*\))*\))*)\)/g

/** The colour that makes the most of a mixture; a strong tint counts as that, since words are written in it. */
function unmixed(value: string) {
  return value.replace(mix, (_, inside: string) => {
    const [, first = '', second = ''] = list.comma(inside)
    const [colour = '', share = '50%'] = list.space(first)
    return Number(/[\d.]+(?=%)/.exec(share)) < 40 ? (list.space(second)[0] ?? '') : colour
  })
}
