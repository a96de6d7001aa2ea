/*
 * Shows a line of text with a link that assigns the first ticket of the list to the signed-in
 * person. The offer appears only when there is a user, a first ticket and no assignee among the
 * given tickets. A press sends the update, announces the ticket's key and then calls onAssigned,
 * so that the owner of the list can reload it.
 */
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { goingOnFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { useAuthStore } from '@/session/auth.store';
import { OPEN_TICKET_STATUSES, type SupportTicket } from '@/shared/support';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { useAction } from '@/ui/loading/useAction';
import { useJustChanged } from '@/ui/loading/useJustChanged';
import { TextLink } from '@/ui/TextLink';

type Props = {
  tickets: SupportTicket[];
  /** Whether these are all that there are, and not only the first ones. */
  isAll: boolean;
  onAssigned: () => unknown;
};

/** Offers to take the first ticket that nobody has taken yet. */
export function AssignFirst({ tickets, isAll, onAssigned }: Props) {
  const styles = useStyles();
  const me = useAuthStore((s) => s.user?.id);
  // The ticket is passed in at the press, so the action works on the ticket the link named then,
  // even if the list changes while it runs.
  const assign = useAction(async ({ id, key, assigneeId, status }: SupportTicket) => {
    const isOpen = OPEN_TICKET_STATUSES.includes(status);
    // Spreading false adds nothing, so a ticket whose status is outside OPEN_TICKET_STATUSES
    // changes its assignee and keeps its status. The ones inside become 'open'.
    const wish = { assigneeId: me, ...(isOpen && { status: 'open' as const }) };
    // The assignee and status the person saw go along with the wish, and goingOnFrom builds the
    // request from both.
    await apiClient.updateSupportTicket(id, goingOnFrom({ assigneeId, status }, wish));
    sayAloud(`${key} is yours`);
    await onAssigned();
  }, 'Could not assign');
  const [first] = tickets;
  // Follows the id of the first ticket and not the list, and keeps the link off while it reports a
  // change.
  const isNext = useJustChanged(first?.id);
  // Has to stay below the hooks, which must run on each render. One assigned ticket is enough to
  // hide the offer.
  if (!me || !first || tickets.some(({ assigneeId }) => assigneeId)) return null;
  const count = tickets.length;
  // One ticket gives "All 1 ticket is unassigned. " and three give "All 3 tickets are unassigned.
  // "; the space at the end parts the text from the link.
  const all = `All ${count === 1 ? '1 ticket is' : `${count} tickets are`} unassigned. `;
  return (
    <View style={styles.box}>
      <Text style={styles.text}>{isAll ? all : 'Nobody has taken these tickets yet. '}</Text>
      <TextLink
        inline
        underlined
        title={assign.running ? 'Assigning…' : `Assign ${first.key || 'ticket'} to me`}
        disabled={assign.running || isNext}
        onPress={() => assign.run(first)}
      />
      <ErrorLine text={assign.error} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  box: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: c.dash,
  },
  text: { ...typography.text, lineHeight: 22, color: c.text2 },
}));
