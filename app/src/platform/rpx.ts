/**
 * Lengths in the layout unit, 1/750 of the screen's width, for inline styles. Style sheets are translated
 * by the build in the same way.
 */
export const rpx = (length: string) =>
  length.replace(/(-?\d*\.?\d+)rpx\b/g, (_, units: string) =>
    units === '750' ? '100vw' : `calc(${units} * var(--rpx))`
  )

/** One unit in px: above a width of 600 px it stays that of a screen 375 px wide. */
export const unitOf = (screenWidth: number) => (screenWidth > 600 ? 0.5 : screenWidth / 750)
