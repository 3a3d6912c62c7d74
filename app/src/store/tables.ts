import { always, fieldStore, stored } from './fields'

export const useCopy = fieldStore('copy', { autoCopy: always('setAutoCopy', stored(false)) })
