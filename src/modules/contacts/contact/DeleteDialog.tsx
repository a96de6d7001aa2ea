/*
 * Draws the question before a contact is deleted, with its own icon, error line and two buttons,
 * and runs the removal through the contacts store. One action drives it all: while it runs, the
 * dialog is busy, Keep is disabled and Delete shows that it is loading. After a success the dialog
 * closes and the owner is told; after a failure it stays with the error above the buttons.
 */
import Trash2 from 'lucide-react-native/icons/trash-2';
import { Text, View } from 'react-native';

import { type Contact, contactDisplayName } from '@/shared/contacts';
import type { SupportTicket } from '@/shared/support';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Button } from '@/ui/Button';
import { Dialog } from '@/ui/Dialog';
import { ErrorLine } from '@/ui/ErrorLine';
import { Icon } from '@/ui/Icon';
import { QuietButton } from '@/ui/QuietButton';
import { useAction } from '@/ui/useAction';

import { useContactsStore } from '../contacts.store';

type Props = { contact: Contact; tickets: SupportTicket[]; onClose: () => void; onDeleted: () => void };

/** Asks before a contact goes, and stays until it has gone. */
export function DeleteDialog({ contact, tickets, onClose, onDeleted }: Props) {
  const styles = useStyles();
  const { danger } = useCalPalette();
  const remove = useContactsStore((s) => s.remove);
  // Closing and telling the owner wait for the removal. If it rejects, both are skipped, and the
  // same button can be pressed for another try.
  const onConfirmDelete = useAction(async () => {
    await remove(contact.id);
    onClose();
    onDeleted();
  }, 'Could not delete contact.');

  // The first ticket is used only when it is the sole one. With two tickets, naming one would
  // suggest that the other goes, so the sentence speaks of them all.
  const [ticket] = tickets;
  const whatStays =
    ticket && tickets.length === 1 ? `Ticket ${ticket.key} stays in Help Desk.` : 'Help Desk tickets stay.';
  return (
    <Dialog
      icon={
        <View style={styles.icon}>
          <Icon icon={Trash2} color={danger} />
        </View>
      }
      title={`Delete ${contactDisplayName(contact)}?`}
      onClose={onClose}
      busy={onConfirmDelete.running}
    >
      <Text style={styles.text}>
        Their email, phone, labels and notes are removed from the address book. {whatStays}
      </Text>
      <ErrorLine text={onConfirmDelete.error} />
      <View style={styles.buttons}>
        <View style={styles.button}>
          <QuietButton
            title="Keep contact"
            disabled={onConfirmDelete.running}
            testID="contacts-delete-cancel"
            onPress={onClose}
          />
        </View>
        <View style={styles.button}>
          <Button
            compact
            title="Delete"
            color={danger}
            loading={onConfirmDelete.running}
            testID="contacts-delete-confirm"
            onPress={onConfirmDelete.run}
          />
        </View>
      </View>
    </Dialog>
  );
}

/**
 * Without alignSelf the icon's background would stretch over the dialog's width; the large radius
 * then rounds it to a circle. Each button sits in a view with flex 1, so both get half of the row
 * whatever their titles.
 */
const useStyles = paletteStyles((c) => ({
  icon: {
    alignSelf: 'flex-start',
    padding: 10,
    borderRadius: 999,
    backgroundColor: '#ED502322',
  },
  text: { ...typography.text, lineHeight: 22, color: c.text2 },
  buttons: { flexDirection: 'row', gap: spacing.md, marginTop: spacing.md },
  button: { flex: 1 },
}));
