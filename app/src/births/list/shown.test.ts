import { expect, test } from 'vitest'
import { makeBirthRecord, type BirthInfo } from '@/store/birthRecord'
import { getBirthArr } from './buckets'
import { noFilter, passing } from './filter'

const records = (
  [
    { name: '张三', keywords: '事业' },
    { name: 'Anna', type: 1, remark: 'a+b (c)' },
    { name: '7号', type: 1 },
    { name: 'lisa', isTop: true },
    { name: '赵四', isDel: 1 },
    { name: '阿明', addressCurrent: '上海,上海,徐汇' }
  ] satisfies Partial<BirthInfo>[]
).map((fields, id) => makeBirthRecord({ id, ...fields }))

test('pinned records come first, then the letters of the names, then what begins with neither', () => {
  const shelf = getBirthArr(records).map(({ letter, list }) => [letter, ...list.map(({ name }) => name)].join(' '))
  expect(shelf).toEqual(['置顶 lisa', 'A Anna 阿明', 'Z 张三 赵四', '# 7号'])
})

test.each([
  [{}, '张三 Anna 7号 lisa 阿明'],
  [{ search: 'A' }, 'Anna lisa'],
  [{ search: 'a+b (', filterIndex: 1 }, 'Anna'],
  [{ search: '.*', filterIndex: 1 }, ''],
  [{ search: '徐汇', filterIndex: 5 }, '阿明'],
  [{ search: '事', filterIndex: 6 }, '张三'],
  [{ birthInfoTypeIndex: 2 }, 'Anna 7号']
])('a list narrowed to %o shows %s', (part, names) => {
  const found = records.filter(passing({ ...noFilter, ...part }))
  expect(found.map(({ name }) => name).join(' ')).toBe(names)
})
