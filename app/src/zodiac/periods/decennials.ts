/** The years that each planet gives; of any period it rules their share in the sum of 129. */
export const decennialPlanetYears: Readonly<Record<string, number>> = {
  Sun: 19,
  Venus: 8,
  Mercury: 20,
  Moon: 25,
  Saturn: 30,
  Jupiter: 12,
  Mars: 15
}
