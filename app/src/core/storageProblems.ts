import { toast } from '@/platform/feedback'
import { onStorageProblem, type StorageProblem } from '@/platform/storage'
import { s2t } from './words/s2t'

const words: Record<StorageProblem, string> = {
  unavailable: '无法使用本机存储，退出后本次的更改不会保留',
  full: '本机存储空间已满，新的更改没有保存',
  failed: '有更改没能保存到本机，重启后可能丢失',
  damaged: '部分本机数据已损坏，已恢复为默认值',
  // Logins are the only secrets.
  sealed: '登录信息无法读取，请重新登录'
}

/** A change that was not kept is a loss of its own each time. */
const always: StorageProblem[] = ['full', 'failed']

/** Says what is wrong with the device's storage: once for what is met at every start, always for what is lost. */
export function tellStorageProblems() {
  const told = new Set<StorageProblem>()
  onStorageProblem((problem) => {
    if (told.has(problem) && !always.includes(problem)) return
    told.add(problem)
    toast(s2t(words[problem]), { duration: 4000 })
  })
}
