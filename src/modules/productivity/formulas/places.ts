import { keyOf, type Value, valuesOf } from './values';

/** Caches what is worked out of a range, however many formulas ask for it. */
export function once<Made>(make: (cells: Value[][]) => Made) {
  const known = new WeakMap<Value[][], Made>();
  return (cells: Value[][]): Made => {
    const made = known.get(cells) ?? make(cells);
    known.set(cells, made);
    return made;
  };
}

export const flat = once(valuesOf);

/** Where each value stands in a range, counted row by row. */
export const placesIn = once((cells) => {
  const places = new Map<Value, number[]>();
  for (const [at, value] of flat(cells).entries()) {
    const key = keyOf(value);
    const same = places.get(key);
    if (same) same.push(at);
    else places.set(key, [at]);
  }
  return places;
});
