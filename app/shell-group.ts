import { fileURLToPath } from 'node:url'

interface Graph {
  getModuleInfo(id: string): { importedIds: readonly string[] } | null
}

const fileOf = (path: string) => fileURLToPath(new URL(path, import.meta.url))
const entry = fileOf('./src/main.ts')
const home = fileOf('./src/home/HomePage.vue')
let shell: Set<string> | undefined

/**
 * Puts what every page needs, all that the entry imports, into one file, and the home page with it, which nearly
 * everybody sees first and would otherwise wait for longer. Left alone the bundler cuts it into a
 * dozen, and a browser fetches six at a time. The entry itself stays outside: it waits for the device's storage,
 * and pages must not wait for it in turn.
 */
export function shellGroup(id: string, graph: Graph) {
  shell ??= importsOf([entry, home], graph).add(home)
  return shell.has(id) ? 'shell' : null
}

function importsOf(start: string[], graph: Graph) {
  const found = new Set<string>()
  const open = [...start]
  for (let id = open.pop(); id !== undefined; id = open.pop()) {
    for (const imported of graph.getModuleInfo(id)?.importedIds ?? []) {
      if (found.has(imported)) continue
      found.add(imported)
      open.push(imported)
    }
  }
  return found
}
