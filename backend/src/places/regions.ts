import { readFileSync } from 'node:fs'
import type { Province } from '@korvani/contract'

type Node<Child> = [name: string, children: Child[]]
type RegionFile = Node<Node<[name: string, lat: number, lng: number]>>[]

let tree: Province[] | undefined

/** Read on first use. */
export const regions = () => (tree ??= readRegions())

function readRegions(): Province[] {
  const file = readFileSync(new URL('regions.json', import.meta.url), 'utf8')
  return (JSON.parse(file) as RegionFile).map(([uname, cities]) => ({
    uname,
    list: cities.map(([uname, districts]) => ({
      uname,
      list: districts.map(([uname, lat, lng]) => ({ uname, lat, lng }))
    }))
  }))
}
