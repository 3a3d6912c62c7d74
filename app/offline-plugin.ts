import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

/** Fonts, and the ground of the map. */
const keptWhenUsed = /\.(woff2?|ttf)$|\/world/

/**
 * Adds the service worker to the build and tells it the build's files. Of the Chinese font's hundred files a
 * device needs a few, so fonts are kept only when they have been used, as the map of the world is.
 */
export function offlinePlugin(): Plugin {
  return {
    name: 'offline',
    apply: 'build',
    enforce: 'post',
    generateBundle(_, bundle) {
      const files = Object.keys(bundle).filter((file) => file.startsWith('assets/') && !keptWhenUsed.test(file))
      const page = bundle['index.html']
      const build = createHash('sha256').update(JSON.stringify([files, page?.type === 'asset' && page.source]))
      const worker = readFileSync(new URL('./service-worker.js', import.meta.url), 'utf8')
      const known = { build: build.digest('hex').slice(0, 12), files: files.map((file) => `/${file}`) }
      this.emitFile({
        type: 'asset',
        fileName: 'sw.js',
        source: `const { build, files } = ${JSON.stringify(known)}\n${worker}`
      })
    }
  }
}
