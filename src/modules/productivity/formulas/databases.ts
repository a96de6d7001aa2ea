import { criterion } from './criteria';
import { errors, firstOf, keyOf, type Result, rowsOf, toNumber, type Value } from './values';

/** A criterion of a database function. A text means all that begin with it, unless it says more. */
const asCriterion = (wanted: Value) =>
  typeof wanted === 'string' && !/^[<>=]/.test(wanted) ? criterion(`${wanted}*`) : criterion(wanted);

/**
 * The values in a column of a table, in the rows that others ask for: each of those rows names what has to be met at
 * once, under the heads of its columns. A column is named by its head or its number, and none stands for whole rows.
 */
export function recorded(table: Result, column: Result, wanted: Result): Value[] {
  const [heads = [], ...records] = rowsOf(table);
  const [names = [], ...choices] = rowsOf(wanted);
  const placeOf = (name: Value) => heads.findIndex((head) => keyOf(head) === keyOf(name));
  const tests = choices.map((choice) =>
    choice.flatMap((value, at) =>
      (value ?? '') === '' ? [] : [{ at: placeOf(names[at] ?? null), ...asCriterion(value) }],
    ),
  );
  if (tests.flat().some(({ at }) => at < 0)) throw errors.name; // A formula as a criterion is unknown here.
  const chosen = records.filter((record) => tests.some((all) => all.every(({ at, fits }) => fits(record[at] ?? null))));
  const field = firstOf(column);
  if (field === null) return chosen.map(() => 1);
  const place = typeof field === 'string' ? placeOf(field) : toNumber(field) - 1;
  if (heads[place] === undefined) throw errors.value;
  return chosen.map((record) => record[place] ?? null);
}
