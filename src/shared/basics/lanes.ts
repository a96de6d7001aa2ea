type Stretch = { from: number; to: number };

/** A lane of as many, counted from 0. */
export type Lane = { lane: number; lanes: number };

/**
 * Sets what overlaps side by side. The stretches come in the order of their starts. Those that follow each other without a
 * gap share the width in as many lanes: of neighbours with different ones, one would cover the other.
 */
export function inLanes<Block extends Stretch>(stretches: Block[]): (Block & Lane)[] {
  let ends: number[] = [];
  const blocks = stretches.map((stretch) => {
    const isFree = (end: number) => end <= stretch.from + 0.1;
    if (ends.every(isFree)) ends = [];
    const free = ends.findIndex(isFree);
    const lane = free < 0 ? ends.length : free;
    ends[lane] = stretch.to;
    return { stretch, lane, ends };
  });
  return blocks.map(({ stretch, lane, ends }) => ({ ...stretch, lane, lanes: ends.length }));
}

/** How far a lane stands from both sides. */
export const besideLane = ({ lane, lanes }: Lane) =>
  ({ left: `${(lane / lanes) * 100}%`, right: `${(1 - (lane + 1) / lanes) * 100}%` }) as const;
