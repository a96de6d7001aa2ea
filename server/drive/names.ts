import { splitName } from '@/shared';

import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { nodes } from './nodes';

const isTaken = (org: Org, parentId: string, name: string) => nodes(org).count({ parentId, name, trashedAt: null }) > 0;

/** Refuses a name that something else in the folder has. */
export function claimName(org: Org, parentId: string, name: string) {
  if (isTaken(org, parentId, name)) refuse(409, `There is already something called “${name}” in this folder.`);
}

/** The name itself, or the first free one of "lamp (2).jpg", "lamp (3).jpg" … */
export function freeName(org: Org, parentId: string, name: string) {
  const { stem, ending } = splitName(name);
  let free = name;
  for (let count = 2; isTaken(org, parentId, free); count++) free = `${stem} (${count})${ending}`;
  return free;
}
