import { popModalInput } from '@/core/sheets'
import { createBirthGroupAndSync } from '@/core/sync/birthChanges'

export const popCreateFolder = () =>
  popModalInput({
    title: '新建文件夹',
    placeholder: '请输入档案名',
    maxLength: 30,
    minLength: 1,
    success: ({ detail }) => createBirthGroupAndSync(detail.value)
  })
