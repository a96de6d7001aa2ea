/*
 * Draws the chips that set a ticket's priority and assignee, and the assignee menu when it is
 * open. Each choice goes out through `change`, and the chips follow when the ticket comes back
 * changed. Only whether the menu is open is kept here.
 */
import { useState } from 'react';

import { useAuthStore } from '@/session/auth.store';
import { SUPPORT_TICKET_PRIORITIES, type SupportTicket } from '@/shared/support';
import { useCalPalette } from '@/theme/appearance.store';
import { SideBySide } from '@/ui/SideBySide';

import { pretty } from '../format';
import { priorityTone } from '../tones';
import { AssigneeMenu } from './AssigneeMenu';
import { RoundChip } from './RoundChip';
import type { TicketWork } from './useTicketWork';

type Props = { ticket: SupportTicket; work: Pick<TicketWork, 'busy' | 'change'> };

/** How urgent a ticket is, and who has it. */
export function Responsibility({ ticket, work: { busy, change } }: Props) {
  const { priority, assigneeId, assigneeName } = ticket;
  const { dark } = useCalPalette();
  // Undefined while nobody is signed in, and then 'Assign to me' is left out, as it is when the
  // ticket is already theirs.
  const me = useAuthStore((s) => s.user?.id);
  const [isChoosing, setChoosing] = useState(false);
  // The chip of the current priority gets a tone but no `onPress`, so tapping it changes nothing.
  // 'Assign to me' also sets the status to 'open', whatever it was before. With an assignee 'Ann'
  // the last chip reads 'Ann' and is described as 'Assignee'; without one the label says so
  // itself.
  return (
    <>
      <SideBySide>
        {SUPPORT_TICKET_PRIORITIES.map((each) =>
          each === priority ? (
            <RoundChip key={each} label={`Priority: ${pretty(each)}`} tone={priorityTone(each, dark)} disabled={busy} />
          ) : (
            <RoundChip
              key={each}
              label={pretty(each)}
              chooses="Priority"
              disabled={busy}
              onPress={() => change({ priority: each })}
            />
          ),
        )}
        {me && me !== assigneeId && (
          <RoundChip label="Assign to me" disabled={busy} onPress={() => change({ assigneeId: me, status: 'open' })} />
        )}
        <RoundChip
          label={assigneeName || 'Assignee'}
          chooses={assigneeName && 'Assignee'}
          isOpen={isChoosing}
          disabled={busy}
          onPress={() => setChoosing(!isChoosing)}
        />
      </SideBySide>
      {isChoosing && (
        <AssigneeMenu
          ticket={ticket}
          onChoose={(fields) => {
            // Closes the menu first, without waiting for the change to succeed.
            setChoosing(false);
            change(fields);
          }}
        />
      )}
    </>
  );
}
