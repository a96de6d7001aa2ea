type Stretch = { from: number; to: number };

/** A lane of as many, counted from 0. */
export type Lane = { lane: number; lanes: number };

/** Sets what overlaps side by side. The stretches come in the order of their starts, and share the width in lanes. */
export function inLanes<Block extends Stretch>(stretches: Block[]): (Block & Lane)[] {
  const ends: number[] = [];
  const blocks = stretches.map((stretch) => {
    const free = ends.findIndex((end) => end <= stretch.from + 0.1);
    const lane = free < 0 ? ends.length : free;
    ends[lane] = stretch.to;
    return { ...stretch, lane, lanes: 1 };
  });
  for (const one of blocks) {
    const group = blocks.filter((other) => one.from < other.to && other.from < one.to);
    const lanes = Math.max(...group.map(({ lane }) => lane + 1));
    for (const block of group) block.lanes = Math.max(block.lanes, lanes);
  }
  return blocks;
}

/** How far a lane stands from both sides. */
export const besideLane = ({ lane, lanes }: Lane) =>
  ({ left: `${(lane / lanes) * 100}%`, right: `${(1 - (lane + 1) / lanes) * 100}%` }) as const;
