import type { Plugin } from 'postcss'

/** Every browser that runs the app reads woff2: the older files beside them need not lie in the build. */
export function woff2Plugin(): Plugin {
  return {
    postcssPlugin: 'woff2',
    Declaration(declaration) {
      if (declaration.prop === 'src') declaration.value = declaration.value.replace(/,\s*url\([^)]*\.woff\)[^,]*/g, '')
    }
  }
}
