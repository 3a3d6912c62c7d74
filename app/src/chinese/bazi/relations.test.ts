import { expect, test } from 'vitest'
import { branchRelations, stemRelations, type Relation } from './relations'

const told = (relations: Relation[]) => relations.map(({ name, columns }) => `${name} ${columns.join('')}`)

test.each([
  [
    '辰子辰寅申辰',
    [
      '申子辰合成水局 014',
      '申子辰合成水局 124',
      '申子辰合成水局 145',
      '寅申相冲 34',
      '申寅无恩之刑 34',
      '辰辰自刑 02',
      '辰辰自刑 05',
      '辰辰自刑 25'
    ]
  ],
  ['丑子寅午子', ['子丑合土 01', '子丑合土 04', '子午相冲 13', '子午相冲 34', '丑午相害 03']],
  ['寅巳', ['寅巳无恩之刑 01', '寅巳相害 01']],
  ['酉申戌', ['酉戌相害 02', '申酉戌会西方金 012']],
  ['辰', []]
])('%s', (branches, relations) => {
  expect(told(branchRelations([...branches]))).toEqual(relations)
})

test('stems join over any distance', () => {
  expect(told(stemRelations([...'甲丙丙丁丁丁己']))).toEqual(['甲己合化土 06'])
})
