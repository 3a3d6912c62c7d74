import type { Plugin } from 'postcss'

/**
 * Turns the layout unit of the styles, 1/750 of the screen width, into lengths that a browser knows.
 * The value of one unit is the variable --rpx; exactly 750 units always span the whole width.
 */
export function rpxPlugin(): Plugin {
  return {
    postcssPlugin: 'rpx',
    Declaration(declaration) {
      if (!declaration.value.includes('rpx')) return
      declaration.value = declaration.value.replace(/(-?\d*\.?\d+)rpx\b/g, (_, length: string) =>
        length === '750' ? '100vw' : length === '0' ? '0px' : `calc(${length} * var(--rpx))`
      )
    }
  }
}
