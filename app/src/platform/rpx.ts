/**
 * Lengths in the layout unit, 1/750 of the screen's width, for inline styles. Style sheets are translated
 * by the build in the same way.
 */
export const rpx = (length: string) =>
  length.replace(/(-?\d*\.?\d+)rpx\b/g, (_, units: string) =>
    units === '750' ? '100vw' : `calc(${units} * var(--rpx))`
  )
