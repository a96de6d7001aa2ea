import { useState } from 'react';

import type { DriveNode } from '@/shared/drive';

import { useDriveStore } from '../drive.store';
import { isFolder } from '../format';

/** The file last chosen, which the listing marks, and whether its details lie open. */
export function useFileDetails(known: DriveNode[], first?: DriveNode) {
  const [chosen, setChosen] = useState<DriveNode | null>(null);
  const [isOpen, setOpen] = useState(false);
  const clearError = useDriveStore((s) => s.clearError);
  /** The file as the newest listing knows it. */
  const node = known.find(({ id }) => id === chosen?.id) ?? chosen;
  const file = node && !isFolder(node) ? node : null;

  const open = (next: DriveNode) => {
    clearError(); // An earlier error has nothing to do with this file.
    setChosen(next);
    setOpen(true);
  };
  const close = () => setOpen(false);
  const toggle = () => {
    const next = file ?? first;
    if (isOpen) close();
    else if (next) open(next);
  };

  return {
    node,
    isOpen,
    canOpen: isOpen || file !== null,
    open,
    close,
    toggle,
    forget: () => {
      setChosen(null);
      setOpen(false);
    },
    change: (id: string, fields: Partial<DriveNode>) =>
      setChosen((before) => (before?.id === id ? { ...before, ...fields } : before)),
  };
}
