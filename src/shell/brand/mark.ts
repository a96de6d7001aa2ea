// The platform's mark on a square of 48: a ring, and a beam that leaves it. The app and its icons draw the same.
export const RING = 'M36.42 26.5A12.7 12.7 0 1 0 26.5 36.42';
export const BEAM = 'M25.6 25.6 37 37';
export const STROKE = 5.2;
