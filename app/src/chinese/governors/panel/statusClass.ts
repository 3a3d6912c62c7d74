const classes = ['', 'backwards', 'eclipsed', 'standing', 'standing', 'slow', 'fast']

/** How a point's motion is coloured. */
export const statusClass = (status: number) => classes[status]
