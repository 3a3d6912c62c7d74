import { createHash } from 'node:crypto'
import type { Plugin, Rollup } from 'vite'
import { plainScript } from './plain-script.ts'

type Bundle = Rollup.OutputBundle

/** Fonts, and the ground of the map: of the Chinese font's hundred files a device needs a few. */
const keptWhenUsed = /\.(woff2?|ttf)$|\/world/
/** Bytes, before they are compressed. */
const packSize = 300_000

/**
 * Says which files people need first, to `nextPages.ts` and to the service worker, which it adds to the build. The
 * hundreds of others reach the worker in a few packs: on a bad network each request is one more that may get lost.
 */
export function offlinePlugin(): Plugin {
  return {
    name: 'offline',
    apply: 'build',
    enforce: 'post',
    generateBundle: {
      // Only then stand in the chunks the files that their own imports need.
      order: 'post',
      async handler(_, bundle) {
        const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
        const page = bundle['index.html']
        const next = chunks.find(({ facadeModuleId }) => facadeModuleId?.endsWith('/nextPages.ts'))
        if (page?.type !== 'asset' || !next) throw new Error('The build has no page or no next pages')
        // What it brings lies in the files that the page asks for at once: asked for later, it would cost another way there.
        const home = chunks.find(({ facadeModuleId }) => facadeModuleId?.endsWith('/home/HomePage.vue'))
        const link = home && `<link rel="modulepreload" crossorigin href="${addressOf(home.fileName)}">`
        page.source = String(page.source).replace('</head>', `${link ?? ''}</head>`)
        const first = neededBy(
          chunks.filter(({ isEntry }) => isEntry).map(({ fileName }) => fileName),
          bundle
        )
        // One page after the other, so that the first of them is soon whole.
        const needed = next.dynamicImports.flatMap((file) => [...neededBy([file], bundle)])
        const soon = [...new Set(needed)].filter((file) => !first.has(file))
        next.code = next.code.replace('__NEXT_FILES__', JSON.stringify(soon.map(addressOf)))

        const all = Object.keys(bundle).filter((file) => file.startsWith('assets/') && !keptWhenUsed.test(file))
        const files = all.filter((file) => first.has(file) || soon.includes(file) || !isText(file))
        const rest = all.filter((file) => !files.includes(file))
        const packs = Object.fromEntries(
          packed(rest, bundle).map((pack) => {
            const source = JSON.stringify(Object.fromEntries(pack))
            const name = `assets/pack-${createHash('sha256').update(source).digest('hex').slice(0, 8)}.json`
            this.emitFile({ type: 'asset', fileName: name, source })
            return [addressOf(name), pack.map(([file]) => file)]
          })
        )
        const build = { page: page.source, files: files.map(addressOf), packs, keptWhenUsed: keptWhenUsed.source }
        this.emitFile({ type: 'asset', fileName: 'sw.js', source: await plainScript('./service-worker.js', { build }) })
      }
    }
  }
}

const isText = (file: string) => /\.(js|css)$/.test(file)
const addressOf = (file: string) => `/${file}`

/** These chunks, what they import, and their styles. */
function neededBy(start: string[], bundle: Bundle) {
  const found = new Set(start)
  // A set also walks through what is added on the way.
  for (const name of found) {
    const chunk = bundle[name]
    if (chunk?.type !== 'chunk') continue
    for (const file of [...chunk.imports, ...(chunk.viteMetadata?.importedCss ?? [])]) found.add(file)
  }
  return found
}

/** By the address of each file its text. */
function packed(files: string[], bundle: Bundle) {
  const packs: [string, string][][] = []
  let size = Infinity
  for (const name of files) {
    const file = bundle[name]
    const text = file?.type === 'chunk' ? file.code : String(file?.source)
    if (size + text.length > packSize) {
      packs.push([])
      size = 0
    }
    packs.at(-1)?.push([addressOf(name), text])
    size += text.length
  }
  return packs
}
