import { median, visit, type Figure } from './figure'
import { openList, typeIntoList, withBirths } from './longList'

export const birthFigures: Figure[] = [
  {
    name: 'from a tap to the list of 5,000 births',
    unit: 'ms',
    runs: 5,
    most: 100,
    measure: (place) => visit(place, async (page) => (await withBirths(page)).evaluate(openList))
  },
  {
    name: 'from a typed letter to its births',
    unit: 'ms',
    runs: 5,
    most: 1000 / 60,
    measure: (place) =>
      visit(place, async (page) => {
        const app = await withBirths(page)
        await app.evaluate(openList)
        return median(await page.evaluate(typeIntoList))
      })
  }
]
