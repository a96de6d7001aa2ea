/** "at_risk" is At Risk. */
export const inCapitals = (key: string) =>
  key
    .split('_')
    .map((word) => word.slice(0, 1).toUpperCase() + word.slice(1))
    .join(' ');
