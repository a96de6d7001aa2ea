/*
 * Shows, below a letter, what Contacts and the Help Desk know about its first recipient. The
 * address is parsed from the text of the To row on each render and passed to a lookup hook, whose
 * state picks the line that each card shows. The ticket card appears only for those who have the
 * support module.
 */
import { Text, View } from 'react-native';

import { useHasModule } from '@/session/useHasModule';
import { type Contact, contactDisplayName } from '@/shared/contacts';
import type { SupportTicket } from '@/shared/support';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { Pill } from '@/ui/Pill';

import { parseAddressList } from '../recipients';
import { firstNameOf, useRecipientLookup } from './useRecipientLookup';

const FAILED = "Couldn't look up this address.";

/** What is known of the first recipient of a mail. */
export function RecipientCards({ to }: { to: string }) {
  const styles = useStyles();
  // Further recipients are ignored. An empty row, or one without an address that can be parsed,
  // leaves first undefined.
  const [first] = parseAddressList(to);
  // Hooks must run in the same order on each render, so the lookup is called before the early
  // return, with an empty address if there is no recipient.
  const { contact, tickets, state } = useRecipientLookup(first?.email ?? '');
  const seesTickets = useHasModule('support');
  if (!first) return null;
  // Idle counts as waiting, or the cards would stand without any line until the lookup starts.
  const isWaiting = state === 'idle' || state === 'loading';
  // The lines for "nothing found" need the state 'ready', so a failed lookup is not mistaken for
  // an unknown address.
  return (
    <>
      <View style={styles.card}>
        <Kicker text="From Contacts" />
        {isWaiting && <Text style={styles.line}>Looking up…</Text>}
        {state === 'error' && <Text style={styles.line}>{FAILED}</Text>}
        {state === 'ready' && !contact && <Text style={styles.line}>No contact for this address yet.</Text>}
        {contact && <ContactFacts contact={contact} email={first.email} />}
      </View>
      {seesTickets && (
        <View style={styles.card}>
          <Kicker text={`Open with ${firstNameOf(first, contact)}`} />
          {isWaiting && <Text style={styles.line}>Checking Help Desk…</Text>}
          {state === 'error' && <Text style={styles.line}>{FAILED}</Text>}
          {state === 'ready' && tickets.length === 0 && <Text style={styles.line}>No open Help Desk ticket.</Text>}
          {tickets.map((ticket) => (
            <TicketFacts key={ticket.id} ticket={ticket} />
          ))}
        </View>
      )}
    </>
  );
}

function ContactFacts({ contact, email }: { contact: Contact; email: string }) {
  const styles = useStyles();
  const { jobTitle, company, labels, notes } = contact;
  // Empty parts drop out before joining: "Buyer" without a company gives "Buyer", with no dot left
  // over.
  const role = [jobTitle, company].filter(Boolean).join(' · ');
  // The address is the one in the letter, not one taken from the contact. Of the labels only the
  // first is shown.
  return (
    <>
      <Text style={styles.name}>{contactDisplayName(contact)}</Text>
      {role !== '' && <Text style={styles.line}>{role}</Text>}
      <Text style={styles.line}>{email}</Text>
      {labels[0] && (
        <View style={styles.label}>
          <Pill text={labels[0]} />
        </View>
      )}
      {notes && <Text style={styles.line}>{notes}</Text>}
    </>
  );
}

function TicketFacts({ ticket }: { ticket: SupportTicket }) {
  const styles = useStyles();
  const { key, subject, status, priority } = ticket;
  // Underscores in a status become blanks, all of them, so "on_hold_now" reads "on hold now".
  return (
    <View>
      <Text style={styles.ticket}>{key}</Text>
      <Text style={styles.subject}>{subject}</Text>
      <Text style={styles.line}>
        Help Desk · {status.replaceAll('_', ' ')} · {priority}
      </Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  card: { gap: spacing.xs, padding: spacing.lg, borderRadius: 16, backgroundColor: c.card },
  name: { ...typography.body, fontWeight: '700', color: c.text },
  line: { ...typography.detail, lineHeight: 20, color: c.text2 },
  label: { flexDirection: 'row', paddingVertical: 2 },
  ticket: { marginTop: spacing.xs, ...typography.detail, fontWeight: '700', color: c.link },
  subject: { ...typography.text, lineHeight: 20, color: c.text },
}));
