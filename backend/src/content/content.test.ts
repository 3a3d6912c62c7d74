import { expect, test } from 'vitest'
import { startTestBackend } from '../testBackend'

const backend = await startTestBackend()

test('the home page gets something of everything, and all of its pictures are there', async () => {
  const { data } = await backend.ask('/Index/IndexContentDataEtcd', { banner_version: '0.0.5' })
  const { articles, columns } = data.cms_recommend ?? {}
  for (const list of [data.banner_list, articles, columns, data.activity_recommend?.activities]) {
    expect(list?.length).toBeGreaterThan(1)
    for (const { cover } of list ?? []) expect((await fetch(new URL(cover, backend.url))).status, cover).toBe(200)
  }
})
