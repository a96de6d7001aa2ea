import { diffIndices } from 'node-diff3';

type Difference = { from: number; gone: number; at: number; come: number };

/**
 * Where two lists differ. What has come or gone beside its like did so as early as it can: a line that is new above
 * another one begins with a beginning of its own, and not behind that of the other one.
 */
export function differencesOf(before: string[], after: string[]) {
  const found: Difference[] = [];
  for (const { buffer1, buffer2 } of diffIndices(before, after)) {
    let [[from, gone], [at, come]] = [buffer1, buffer2];
    const last = found.at(-1);
    const start = last ? last.from + last.gone : 0;
    const end = () => (gone > 0 ? before[from + gone - 1] : after[at + come - 1]);
    while ((gone === 0 || come === 0) && from > start && before[from - 1] === end()) {
      from--;
      at--;
    }
    found.push({ from, gone, at, come });
  }
  return found;
}
