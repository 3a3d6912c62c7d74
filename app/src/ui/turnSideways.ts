/** For a row that goes on sideways: a mouse has one wheel only. */
export function turnSideways({ deltaX, deltaY, currentTarget }: WheelEvent) {
  if (!deltaX && currentTarget instanceof Element) currentTarget.scrollBy({ left: deltaY })
}
