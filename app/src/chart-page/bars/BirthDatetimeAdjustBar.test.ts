import { mount } from '@vue/test-utils'
import { nextTick, shallowRef } from 'vue'
import { expect, test } from 'vitest'
import { addTemplateHelpers } from '@/core/templateHelpers'
import { makeBirthRecord } from '@/store/birthRecord'
import { startWith } from '@/store/startWith'
import BirthDatetimeAdjustBar from './BirthDatetimeAdjustBar.vue'
import { useBirthAdjust } from './useBirthAdjust'

test('a note that is being written waits for its birth and never stands under another', async () => {
  await startWith()
  const first = makeBirthRecord({ id: 11, name: '甲', remark: '甲的备注' })
  const second = makeBirthRecord({ id: 12, name: '乙', remark: '乙的备注' })
  const birth = shallowRef(first)
  const bar = mount(BirthDatetimeAdjustBar, {
    props: { adjust: useBirthAdjust(() => birth.value) },
    global: { plugins: [{ install: addTemplateHelpers }] }
  })
  const write = () => bar.findAll('.ways button')[2]?.trigger('click')
  const written = () => bar.find('textarea').element.value

  await write()
  await bar.get('textarea').setValue('甲刚才说')
  birth.value = second
  await nextTick()
  expect(bar.find('textarea').exists()).toBe(false)
  await write()
  expect(written()).toBe('乙的备注')
  birth.value = first
  await nextTick()
  expect(written()).toBe('甲刚才说')
})
