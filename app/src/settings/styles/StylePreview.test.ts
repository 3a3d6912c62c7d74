import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { addTemplateHelpers } from '@/core/templateHelpers'
import { makeChartStyle } from '@/store/chartStyles'
import { copy } from '@/store/fields'
import StylePreview from './StylePreview.vue'
import { colourSections } from './styleRows'

test('every colour is seen in the wheel that comes with it', async () => {
  setActivePinia(createPinia())
  const style = makeChartStyle({})
  const preview = mount(StylePreview, {
    props: { view: 'classic', colours: copy(style) },
    global: { plugins: [{ install: addTemplateHelpers }] }
  })
  const unseen: string[] = []
  for (const { label, view, setting } of colourSections(style).flatMap(({ rows }) => rows)) {
    const before = setting.get()
    setting.set('#123456')
    await preview.setProps({ view, colours: copy(style) })
    if (!preview.element.innerHTML.includes('#123456')) unseen.push(label)
    setting.set(before)
  }
  expect(unseen).toEqual([])
})
