import { useNavigation } from '@react-navigation/native';
import Ticket from 'lucide-react-native/icons/ticket';

import type { SupportTicket } from '@/shared/support';
import { HUES } from '@/theme/palettes';
import { Pill } from '@/ui/Pill';
import { Tappable } from '@/ui/Tappable';

import { labelize } from '../format';
import { InfoCard } from '../InfoCard';
import { openSupportTicket } from '../neighbours';

/** A ticket that came from a contact's address. */
export function TicketCard({ ticket }: { ticket: SupportTicket }) {
  const navigation = useNavigation();
  const { key, subject, status, priority, requester } = ticket;
  const title = `${key} · ${subject}`;
  return (
    <Tappable
      label={title}
      description={['Matched', labelize(status), labelize(priority)]}
      onPress={() => openSupportTicket(navigation, ticket)}
    >
      <InfoCard
        icon={Ticket}
        color={HUES.red}
        tint={`${HUES.red}22`}
        title={title}
        pill={<Pill text="Matched" tone="new" />}
        body={`Help Desk · ${labelize(status)} · ${labelize(priority)}. Matched because the requester email is ${requester.email}.`}
      />
    </Tappable>
  );
}
