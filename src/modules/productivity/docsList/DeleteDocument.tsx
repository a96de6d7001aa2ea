/*
 * Ties the shared delete dialog to the deletion of one document: the dialog shows the words and
 * the running state, and `remove` does the work.
 */
import { apiClient } from '@/api/client';
import type { Document } from '@/shared/docs';
import { DeleteDialog } from '@/ui/dialogs/DeleteDialog';
import { useAction } from '@/ui/loading/useAction';

type Props = { doc: Document; onClose: () => void; onDeleted: () => void };

export function DeleteDocument({ doc, onClose, onDeleted }: Props) {
  const remove = useAction(
    async () => {
      // Both callbacks wait for the server, so a failed deletion leaves the dialog open and the
      // caller's list untouched.
      await apiClient.deleteDoc(doc.id, doc);
      onClose();
      onDeleted();
    },
    'Could not delete document.',
    { alert: 'Error' },
  );
  return (
    <DeleteDialog
      title={`Delete “${doc.title || 'document'}” forever?`}
      text="This permanently removes the document. It cannot be restored."
      keep="Cancel"
      action="Delete forever"
      onDelete={remove.run}
      running={remove.running}
      onClose={onClose}
      testID="docs-delete"
      centred
    />
  );
}
