/*
 * Connects the delete dialog to the contacts store: it supplies the words, runs the removal and
 * passes its progress and error on to the dialog.
 */
import { type Contact, contactDisplayName } from '@/shared/contacts';
import type { SupportTicket } from '@/shared/support';
import { DeleteDialog } from '@/ui/dialogs/DeleteDialog';
import { useAction } from '@/ui/loading/useAction';

import { useContactsStore } from '../contacts.store';

type Props = { contact: Contact; tickets: SupportTicket[]; onClose: () => void; onDeleted: () => void };

export function DeleteContact({ contact, tickets, onClose, onDeleted }: Props) {
  const removeContact = useContactsStore((s) => s.remove);
  const remove = useAction(async () => {
    // The order matters: when the removal rejects, neither callback runs, so the dialog stays open
    // with the error.
    await removeContact(contact);
    onClose();
    onDeleted();
  }, 'Could not delete contact.');

  // One ticket is named by its key, as in 'Ticket HD-2 stays in Help Desk.' None, or two and more,
  // get the general sentence.
  const [ticket] = tickets;
  const whatStays =
    ticket && tickets.length === 1 ? `Ticket ${ticket.key} stays in Help Desk.` : 'Help Desk tickets stay.';
  return (
    <DeleteDialog
      title={`Delete ${contactDisplayName(contact)}?`}
      text={`Their email, phone, labels and notes are removed from the address book. ${whatStays}`}
      keep="Keep contact"
      action="Delete"
      onDelete={remove.run}
      running={remove.running}
      error={remove.error}
      onClose={onClose}
      testID="contacts-delete"
    />
  );
}
