// All that the oldest phones know of the arrays' newer methods: of `with`, `toSorted` and the like they know none.

interface ReadonlyArray<T> {
  findLast(fits: (value: T, index: number) => unknown): T | undefined
  findLastIndex(fits: (value: T, index: number) => unknown): number
}

interface Array<T> {
  findLast(fits: (value: T, index: number) => unknown): T | undefined
  findLastIndex(fits: (value: T, index: number) => unknown): number
}
