import { useState } from 'react';

import type { DriveNode } from '@/shared/drive';
import { useSystemBack } from '@/ui/useSystemBack';

/** The file last chosen, marked in the listing, and the panel with its details. */
export function useFileDetails(known: DriveNode[]) {
  const [chosen, setChosen] = useState<DriveNode | null>(null);
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  useSystemBack(isOpen, close);
  return {
    /** As the newest listing knows it. */
    node: known.find(({ id }) => id === chosen?.id) ?? chosen,
    isOpen,
    open: (node: DriveNode) => {
      setChosen(node);
      setOpen(true);
    },
    close,
    forget: () => {
      setChosen(null);
      setOpen(false);
    },
    change: (id: string, fields: Partial<DriveNode>) =>
      setChosen((node) => (node?.id === id ? { ...node, ...fields } : node)),
  };
}
