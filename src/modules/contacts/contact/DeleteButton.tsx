/*
 * Shows the delete button and, once it is pressed, the question that goes with it. The question is
 * mounted only while it is being asked, so each asking starts afresh, without the error of an
 * earlier try.
 */
import Trash2 from 'lucide-react-native/icons/trash-2';
import { useState } from 'react';

import type { Contact } from '@/shared/contacts';
import type { SupportTicket } from '@/shared/support';
import { useCalPalette } from '@/theme/appearance.store';
import { IconButton } from '@/ui/IconButton';

import { DeleteContact } from './DeleteContact';

type Props = { contact: Contact; tickets: SupportTicket[]; onDeleted: () => void };

export function DeleteButton(props: Props) {
  const { danger } = useCalPalette();
  const [isAsking, setAsking] = useState(false);
  return (
    <>
      <IconButton
        framed
        icon={Trash2}
        color={danger}
        label="Delete"
        testID="contacts-delete"
        onPress={() => setAsking(true)}
      />
      {isAsking && <DeleteContact {...props} onClose={() => setAsking(false)} />}
    </>
  );
}
