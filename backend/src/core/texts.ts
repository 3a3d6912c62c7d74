import { readFileSync } from 'node:fs'

/** A file of readings, which lie apart from the code. It is read once, when somebody first asks for it. */
export function texts<Content>(name: string): () => Content {
  let content: Content | undefined
  return () => {
    content ??= JSON.parse(readFileSync(new URL(`../../texts/${name}.json`, import.meta.url), 'utf8')) as Content
    return content
  }
}
