/*
 * Puts a ticket's deadlines into one line of text: the first reply, due or sent, and then the time
 * to resolve it by.
 */
import { Text } from 'react-native';

import { replyDue, type SupportTicket } from '@/shared/support';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';

import { formatDue, formatWhen } from '../format';

/** Says by when the requester gets an answer and a solution, or that they have them. */
export function ServiceLine({ ticket }: { ticket: SupportTicket }) {
  const { firstResponseAt, slaResolveDueAt, slaBreached, solvedAt } = ticket;
  const styles = useStyles();
  const due = replyDue(ticket);
  // Holds only while there is a resolve time and the ticket is unsolved, so that part goes away
  // once `solvedAt` is set.
  const isUnsolved = slaResolveDueAt && !solvedAt;
  // The two blanks are added only if a reply part stands before them, so a lone 'Resolve by'
  // starts at the margin. A breach colours the reply time only, not the resolve time.
  return (
    <Text style={styles.line}>
      {due && (
        <>
          First reply <Text style={[styles.time, slaBreached && styles.late]}>{formatDue(due)}</Text>
        </>
      )}
      {firstResponseAt && `First reply sent ${formatWhen(firstResponseAt)}`}
      {isUnsolved && (due || firstResponseAt) && '  '}
      {isUnsolved && (
        <>
          Resolve by <Text style={styles.time}>{formatWhen(slaResolveDueAt)}</Text>
        </>
      )}
    </Text>
  );
}

const useStyles = paletteStyles((c) => ({
  line: { ...typography.note, lineHeight: 18, color: c.text2 },
  time: { fontWeight: '700', color: c.text },
  late: { color: c.tones.bad.fg },
}));
