import { apiClient } from '@/api/client';
import type { Document } from '@/shared/docs';
import { menu } from '@/ui/dialogs/dialogs';
import { useAction } from '@/ui/loading/useAction';

import { useFileOpener } from '../useFileOpener';

/** What the card and the row of a document have in common. */
export type DocItemProps = {
  doc: Document;
  userId?: string;
  accent?: string;
  first: boolean;
  last: boolean;
  /** Whether the document lies in the trash, where it can only come back or go for good. */
  trash: boolean;
  onChanged: (doc: Document) => void;
  onGone: () => void;
  onDelete: () => void;
};

export function useDocActions({ doc, trash, onChanged, onGone }: DocItemProps) {
  const openFile = useFileOpener();
  const options = { alert: 'Error' };
  const star = useAction(async () => onChanged(await apiClient.starDoc(doc.id, !doc.starred)), undefined, options);
  const putAway = useAction(
    async () => {
      await (trash ? apiClient.restoreDoc(doc.id) : apiClient.trashDoc(doc.id));
      onGone();
    },
    undefined,
    options,
  );
  const openMenu = () =>
    menu(
      [
        { label: doc.starred ? 'Unstar' : 'Star', onPress: star.run },
        { label: 'Move to trash', danger: true, onPress: putAway.run },
      ],
      doc.title,
    );
  return {
    open: () => openFile('doc', doc),
    openMenu: trash ? undefined : openMenu,
    star: star.run,
    restore: putAway.run,
  };
}
