import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import type { LoginInfo } from '@korvani/contract'
import { openPage } from '@/platform/pages'
import { useApp } from '@/store/app'
import { useLogin, usePay } from '@/store/server'
import { popModalConfirm } from '../sheets'
import { popLoginConfirm } from './account'
import { tryBuy } from './coins'

vi.mock('@/platform/pages', () => ({ openPage: vi.fn(), replacePage: vi.fn(), topPage: { value: undefined } }))
vi.mock('../sheets', () => ({ popModalConfirm: vi.fn() }))

const success = vi.fn()
const shown = () => vi.mocked(popModalConfirm).mock.lastCall?.[0]

beforeEach(() => {
  setActivePinia(createPinia())
  vi.clearAllMocks()
  useLogin().loginInfo = { user: { coin_num: 30 } } as LoginInfo
})

it('lets pass who can pay with coins or a voucher', () => {
  tryBuy({ success })
  tryBuy({ price: 30, success })
  tryBuy({ price: 500, userProductSelected: { id: 1 }, success })
  expect(success).toHaveBeenCalledTimes(3)
})

it('leads everybody else to a login, to the shop, or to where coins come from', () => {
  tryBuy({ price: 31, success })
  expect(openPage).toHaveBeenLastCalledWith('/pagesA/coin-buy/coin-buy')

  useApp().setPlatform('ios')
  tryBuy({ price: 31, success })
  expect(shown()).toMatchObject({ title: '星币不足', content: '首次注册赠送500星币，每日签到赠送50星币。' })
  usePay().updatePayability({ ...usePay().payability, msg: '' })
  tryBuy({ price: 31, success })
  expect(shown()?.content).toContain('好友使用你的邀请码注册')

  useLogin().loginInfo = null
  tryBuy({ success })
  expect(shown()?.title).toBe('登录提示')
  shown()?.success?.({ confirm: true, index: 0 })
  expect(openPage).toHaveBeenLastCalledWith('/pagesA/login/login')
  expect(success).not.toHaveBeenCalled()
})

it('asks for a login in the words of the page, and names the way on', () => {
  popLoginConfirm()
  expect(shown()).toMatchObject({ title: '提示', content: '该功能需要登录后使用，是否登录？' })
  popLoginConfirm({ content: '', toPage: '/pagesA/report-list/report-list' })
  expect(shown()?.content).toBe('')
  shown()?.success?.({ confirm: true, index: 0 })
  expect(openPage).toHaveBeenLastCalledWith('/pagesA/login/login?toPage=%2FpagesA%2Freport-list%2Freport-list')
})
