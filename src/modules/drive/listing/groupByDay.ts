import type { DriveNode } from '@/shared/drive';

import { dayHeading } from '../format';

export type DayGroup = { key: string; title: string; aside: string; items: DriveNode[] };

/** The files of each day where the phone is, in the order in which the days first come. */
export function groupByDay(nodes: DriveNode[], now = new Date()): DayGroup[] {
  const groups = new Map<string, DayGroup>();
  for (const node of nodes) {
    const stamp = node.updatedAt || node.createdAt;
    const latest = Math.min(Date.parse(stamp), now.getTime()); // The server's clock may be ahead.
    const key = new Date(latest).toDateString();
    const group = groups.get(key) ?? { key, ...dayHeading(stamp, now), items: [] };
    group.items.push(node);
    groups.set(key, group);
  }
  return [...groups.values()];
}
