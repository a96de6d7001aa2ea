import { useEffect, useState } from 'react';

import { apiClient } from '@/api/client';
import { changeIn } from '@/shared/basics/lists';
import type { DriveNode } from '@/shared/drive';
import { latestOnly } from '@/ui/loading/latestOnly';

import { isFolder } from '../format';

const MOST = 4;

/** The recent files that the open listing does not show anyway. They load again whenever it has changed. */
export function useQuickAccess(wanted: boolean, listed: DriveNode[]) {
  const [recent, setRecent] = useState<DriveNode[]>();
  const [start] = useState(latestOnly);
  const ids = listed.map(({ id }) => id);
  const listing = ids.join();

  const reload = () => {
    const isNewest = start();
    const show = (nodes: DriveNode[]) => isNewest() && setRecent(nodes);
    if (!wanted) return;
    apiClient.listDrive('recent').then(
      ({ nodes }) => show(nodes),
      () => show([]),
    );
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: another listing is a reason to ask, not a part of the question.
  useEffect(reload, [wanted, listing]);

  const isQuick = (node: DriveNode) => !isFolder(node) && !ids.includes(node.id);
  return {
    quick: wanted ? (recent ?? []).filter(isQuick).slice(0, MOST) : [],
    reload,
    change: (id: string, fields: Partial<DriveNode>) => setRecent((nodes) => nodes && changeIn(nodes, id, fields)),
  };
}
