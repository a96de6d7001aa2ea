/*
 * Draws the top of a ticket: where it came from, its subject, the controls for status, priority
 * and assignee, the deadlines, and who else is looking. It keeps no state; the controls report
 * their choices to `work.change`, and the new values arrive with the next `ticket`. Parts without
 * content are left out.
 */
import { Text, View } from 'react-native';

import type { SupportTicket } from '@/shared/support';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Pill } from '@/ui/Pill';
import { SideBySide } from '@/ui/SideBySide';

import { channelLabel, formatWhen } from '../format';
import { Responsibility } from './Responsibility';
import { ServiceLine } from './ServiceLine';
import { StatusChoice } from './StatusChoice';
import type { TicketWork } from './useTicketWork';

type Props = { ticket: SupportTicket; viewers: string[]; work: TicketWork };

/** What a ticket is about, where it stands, whose it is and how much time is left. */
export function TicketHead({ ticket, viewers, work }: Props) {
  const { key, channel, createdAt, subject, status, slaBreached, tags } = ticket;
  const styles = useStyles();
  const { sel, text2 } = useCalPalette();
  // Status and responsibility share `work.busy`, so while one change runs the other controls are
  // disabled too. The lists are tested with `length > 0`, because a bare 0 would be rendered as
  // text outside a `Text`, which React Native does not allow. Tags serve as their own keys and so
  // have to differ within a ticket.
  return (
    <View style={styles.head}>
      <Text style={styles.meta}>
        {key} · {channelLabel(channel)} · Opened {formatWhen(createdAt)}
      </Text>
      <Heading text={subject} style={styles.subject} />
      <StatusChoice status={status} disabled={work.busy} onChoose={(next) => work.change({ status: next })} />
      <Responsibility ticket={ticket} work={work} />
      <ServiceLine ticket={ticket} />
      {slaBreached && (
        <SideBySide>
          <Pill text="SLA breached" tone="bad" />
        </SideBySide>
      )}
      {viewers.length > 0 && <Text style={styles.viewers}>Also viewing: {viewers.join(', ')}</Text>}
      {tags.length > 0 && (
        <SideBySide>
          {tags.map((tag) => (
            <Pill key={tag} text={tag} background={sel} color={text2} />
          ))}
        </SideBySide>
      )}
    </View>
  );
}

/**
 * `gap` alone spaces the parts, so a part that is left out leaves no hole.
 */
const useStyles = paletteStyles((c) => ({
  head: { gap: spacing.md },
  meta: { ...typography.note, color: c.text2 },
  subject: { ...typography.title, fontSize: 26, color: c.text },
  viewers: { ...typography.note, color: c.link },
}));
