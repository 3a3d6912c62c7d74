/** What a degree of the equator stands for. Requests and settings count from 1. */
export const circumambulationPaces = ['一度推进一年', '一度推进一天', '360/365度推进一天']
