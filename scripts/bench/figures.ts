/** A line of the table. */
export type Figure = {
  what: string;
  value: number;
  unit: string;
  /** The same value for an empty app of this toolkit. */
  empty?: number;
  /** What the value should not exceed. */
  most?: number;
  /** How many times the empty app's value it should not exceed. */
  mostTimes?: number;
};
