import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

/**
 * Adds the service worker to the build and tells it the build's files. Of the Chinese font's hundred files a
 * device needs a few, so fonts are kept only when they have been used.
 */
export function offlinePlugin(): Plugin {
  return {
    name: 'offline',
    apply: 'build',
    enforce: 'post',
    generateBundle(_, bundle) {
      const files = Object.keys(bundle).filter((file) => file.startsWith('assets/') && !/\.(woff2?|ttf)$/.test(file))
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
