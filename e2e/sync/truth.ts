import { expect } from 'vitest'
import type { List, Seen } from './lists'
import type { App, Phone } from './phone'

/** What has to become of one list, noted down while the user changes it on several phones. */
export class Truth {
  /** The last version that was entered on each phone, by record. */
  readonly #versions = new Map<number, Map<Phone, Seen>>()
  /** Versions that the user has seen and changed. */
  readonly #replaced = new Set<string>()
  readonly #deleted = new Map<number, Set<Phone>>()
  readonly #shown = new Map<Phone, Map<number, Seen>>()

  constructor(readonly list: List) {}

  /** Changes the list on a phone. The text that is entered must stand there at once. */
  async change(phone: Phone, work: (app: App) => void, text = '') {
    const before = await phone.use(this.list.see)
    await phone.use(work)
    const after = await phone.use(this.list.see)
    const changed = after.filter((entry) => !before.some(({ id, text }) => id === entry.id && text === entry.text))
    expect(changed.some((entry) => entry.text.startsWith(text)) || !text).toBe(true)
    for (const entry of changed) {
      const last = before.find(({ id }) => id === entry.id)
      if (last) this.#replaced.add(versionOf(last))
      const versions = this.#versions.get(entry.id) ?? new Map<Phone, Seen>()
      this.#versions.set(entry.id, versions.set(phone, entry))
    }
  }

  async remove(phone: Phone, id: number) {
    await phone.use((app) => this.list.remove(app, id))
    this.#deleted.set(id, (this.#deleted.get(id) ?? new Set()).add(phone))
  }

  /** No phone ever shows again what was deleted on it, nor an older version than it has shown. */
  check(phone: Phone, app: App) {
    const shown = this.#shown.get(phone) ?? new Map<number, Seen>()
    this.#shown.set(phone, shown)
    for (const entry of this.list.see(app)) {
      expect(this.#deleted.get(entry.id)?.has(phone), `${entry.text} is back`).toBeFalsy()
      expect(entry.stamp ?? 0, `${entry.text} is older`).toBeGreaterThanOrEqual(shown.get(entry.id)?.stamp ?? 0)
      shown.set(entry.id, entry)
    }
  }

  /** Once everything has arrived, a phone shows what was entered last and nothing that was deleted. */
  async compare(phone: Phone) {
    const seen = new Map((await phone.use(this.list.see)).map(({ id, text }) => [id, text]))
    const expected = [...this.#versions.keys()].filter((id) => !this.#deleted.has(id))
    expect([...seen.keys()].sort(), this.list.name).toEqual(expected.sort())
    for (const [id, text] of seen) expect(this.#newest(id)).toContain(text)
    return seen
  }

  /** Without a stamp it may be the last version of either phone, when neither was made from the other. */
  #newest(id: number) {
    const versions = [...(this.#versions.get(id)?.values() ?? [])]
    const newest = Math.max(...versions.map(({ stamp = 0 }) => stamp))
    return versions
      .filter(({ stamp = 0, text }) => stamp === newest && !this.#replaced.has(versionOf({ id, text, stamp })))
      .map(({ text }) => text)
  }
}

const versionOf = ({ id, text, stamp = 0 }: Seen) => `${id} ${text} ${stamp}`
