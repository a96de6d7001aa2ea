/*
 * Offers the support members as possible owners of a ticket, with a row above them that clears the
 * owner. It sends nothing itself: each pick becomes an UpdateTicket that goes to onChoose, and the
 * parent does the rest.
 */
import { Text } from 'react-native';

import { useFocusBack } from '@/platform/keys/keysGoOn';
import type { UpdateTicket } from '@/shared/requests';
import type { SupportTicket } from '@/shared/support';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { PeopleList } from '@/ui/lists/PeopleList';
import { useMembers } from '@/ui/lists/useMembers';
import { Panel } from '@/ui/Panel';
import { Tappable } from '@/ui/Tappable';

import { assignTo } from './rules';

type Props = { ticket: SupportTicket; onChoose: (fields: UpdateTicket) => void };

/** Gives a ticket to somebody, or to nobody. */
export function AssigneeMenu({ ticket, onChoose }: Props) {
  const styles = useStyles();
  useFocusBack();
  // Empty until the members arrive, or if they fail to load; the Unassigned row does not depend on
  // them and works all the same.
  const { data: members = [], error } = useMembers('support');
  // Clearing sends just a null assignee, while picking a person goes through assignTo, which also
  // gets the ticket as it stands.
  return (
    <Panel>
      <Tappable label="Unassigned" onPress={() => onChoose({ assigneeId: null })} style={styles.nobody}>
        <Text style={styles.text}>Unassigned</Text>
      </Tappable>
      <ErrorLine text={error} />
      <PeopleList inForm people={members} onPick={({ id }) => onChoose(assignTo(ticket, id))} />
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  nobody: { justifyContent: 'center', minHeight: 40 },
  text: { ...typography.name, color: c.text },
}));
