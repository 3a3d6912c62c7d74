import { popModalInput } from '@/core/sheets'
import { useBirthInfos } from '@/store/birthInfos'

export const popCreateFolder = () =>
  popModalInput({
    title: '新建文件夹',
    placeholder: '请输入档案名',
    maxLength: 30,
    minLength: 1,
    success: ({ detail }) => useBirthInfos().createBirthGroup({ name: detail.value, modified: 1 })
  })
