import { useFocusEffect } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';

import type { DriveNode } from '@/shared/drive';
import { keepFresh } from '@/ui/loading/keepFresh';

import { driveViewFromPath, useDriveStore } from './drive.store';
import { compareDriveName, driveViewTitle, isFolder } from './format';
import type { DriveRoutes } from './routes';

const NONE: never[] = [];

/** The place that the route names, with what the store holds of it. */
export function usePlace({ path, label, folderId: folder }: NonNullable<DriveRoutes['DriveBrowser']> = {}) {
  const view = driveViewFromPath(path);
  const folderId = (view === 'my' && folder) || null;
  const isThere = useDriveStore((s) => s.view === view && s.parentId === folderId);
  const nodes = useDriveStore((s) => (isThere ? s.nodes : NONE)) as DriveNode[];
  const crumbs = useDriveStore((s) => (isThere ? s.breadcrumbs : NONE));
  const known = useDriveStore((s) => isThere && s.known);
  const isUnknownYet = useDriveStore((s) => s.loading && !s.known);
  const locate = useDriveStore((s) => s.locate);
  const load = useDriveStore((s) => s.load);
  const loadUsage = useDriveStore((s) => s.loadUsage);
  const [loadedOnce, setLoadedOnce] = useState(false);

  useLayoutEffect(() => locate(view, folderId), [locate, view, folderId]);
  useFocusEffect(() => {
    if (!isThere) return;
    let isHere = true;
    const stop = keepFresh(() => Promise.all([load(), loadUsage()]).then(() => isHere && setLoadedOnce(true)));
    return () => {
      stop();
      isHere = false;
    };
  });

  const last = crumbs.at(-1);
  const folderName = (last?.id === folderId && last?.name) || label || 'Folder';
  const mine = view === 'my' ? nodes : NONE;
  return {
    view,
    folderId,
    page: folderId ? folderName : driveViewTitle(view),
    nodes,
    crumbs,
    folders: mine.filter(isFolder).sort(compareDriveName),
    files: mine.filter((node) => !isFolder(node)).sort(compareDriveName),
    known,
    waiting: !isThere || !loadedOnce || isUnknownYet,
  };
}

export type DrivePlace = ReturnType<typeof usePlace>;
