import type { Plugin } from 'postcss'

/**
 * A phone's web view may enlarge all text. Dense boards cannot follow, so every size can be divided by what they take back,
 * which is nothing anywhere else.
 */
export function textSizePlugin(): Plugin {
  return {
    postcssPlugin: 'text-size',
    DeclarationExit(declaration) {
      const { prop, value } = declaration
      if (prop !== 'font-size' || !/px|var\(/.test(value) || value.includes('--taken-back')) return
      declaration.value = `calc(${value} / var(--taken-back, 1))`
    }
  }
}
