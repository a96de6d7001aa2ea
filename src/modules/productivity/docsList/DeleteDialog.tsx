/*
 * Asks for a confirmation and then deletes a document on the server. The state of the one action,
 * `remove`, steers the whole dialog: while it runs, the dialog is busy, Cancel is disabled and the
 * red button shows that it is loading. Closing and telling the caller follow only after the server
 * has agreed.
 */
import Trash2 from 'lucide-react-native/icons/trash-2';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { Document } from '@/shared/docs';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Button } from '@/ui/Button';
import { Dialog } from '@/ui/Dialog';
import { Icon } from '@/ui/Icon';
import { QuietButton } from '@/ui/QuietButton';
import { useAction } from '@/ui/useAction';

type Props = { doc: Document; onClose: () => void; onDeleted: () => void };

/** Asks before a document goes for good, and stays until it has gone. */
export function DeleteDialog({ doc, onClose, onDeleted }: Props) {
  const styles = useStyles();
  const { danger } = useCalPalette();
  const remove = useAction(
    async () => {
      // When this fails, neither callback runs: the dialog stays open under the alert, and the
      // person can try again or cancel.
      await apiClient.deleteDoc(doc.id);
      onClose();
      onDeleted();
    },
    'Could not delete document.',
    { alert: 'Error' },
  );
  return (
    <Dialog
      icon={
        <View style={styles.icon}>
          <Icon icon={Trash2} color={danger} />
        </View>
      }
      title={`Delete “${doc.title || 'document'}” forever?`}
      onClose={onClose}
      busy={remove.running}
    >
      <Text style={styles.text}>This permanently removes the document. It cannot be restored.</Text>
      <View style={styles.buttons}>
        <View style={styles.button}>
          <QuietButton title="Cancel" disabled={remove.running} testID="docs-delete-cancel" onPress={onClose} />
        </View>
        <View style={styles.button}>
          <Button
            compact
            title="Delete forever"
            color={danger}
            loading={remove.running}
            testID="docs-delete-confirm"
            onPress={remove.run}
          />
        </View>
      </View>
    </Dialog>
  );
}

/**
 * The last two digits of the icon's background are its opacity: hex 22 is 34 of 255, about 13
 * percent. This tint is the same in every palette, while the icon on it takes the palette's own
 * `danger`.
 */
const useStyles = paletteStyles((c) => ({
  icon: { alignSelf: 'center', padding: 10, borderRadius: 999, backgroundColor: '#ED502322' },
  text: { ...typography.text, lineHeight: 22, color: c.text2 },
  buttons: { flexDirection: 'row', gap: spacing.md, marginTop: spacing.md },
  button: { flex: 1 },
}));
