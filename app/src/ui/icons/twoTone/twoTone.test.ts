import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { getHomeToolMap } from '@/core/session/homeTools'
import Iconfont from '../Iconfont.vue'
import { toolDrawings } from './toolDrawings'

const colours = (props: { name: string; fill?: string | string[] }) =>
  mount(Iconfont, { props })
    .findAll('path')
    .map((path) => (path.element as SVGPathElement).style.getPropertyValue('--given'))

it('takes colours for the whole picture or path by path, and keeps its own for the others', () => {
  expect(colours({ name: 'settings' })).toEqual(['', '', ''])
  expect(colours({ name: 'about-us', fill: '#F00' })).toEqual(['#F00', '#F00', '#F00'])
  expect(colours({ name: 'aboutUs', fill: ['#fff', ''] })).toEqual(['#fff', '', ''])
})

it('has a picture of its own for every tool', () => {
  setActivePinia(createPinia())
  const pictures = Object.values(getHomeToolMap()).map(({ icon }) => toolDrawings[icon]?.lines)
  expect(new Set(pictures).size).toBe(30)
  expect(pictures).not.toContain(undefined)
})
