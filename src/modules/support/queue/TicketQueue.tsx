/*
 * Shows the tickets of one queue in a list that grows at its end, with the priority and order
 * chips above and the offer to take a ticket below. It loads nothing itself: tickets, choices and
 * the functions that change them arrive in chosen, made by useQueue in the screen above. Tapping a
 * card navigates to that ticket's detail.
 */
import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { StyleSheet, View } from 'react-native';

import type { TicketQueue as Queue } from '@/shared/support';
import { GOLD } from '@/theme/palettes';
import { spacing } from '@/theme/tokens';
import { DashedBox } from '@/ui/DashedBox';
import { ListFrame } from '@/ui/lists/ListFrame';

import type { SupportRoutes } from '../routes';
import { AssignFirst } from './AssignFirst';
import { QueueChoices } from './QueueChoices';
import { TicketCard } from './TicketCard';
import type { useQueue } from './useQueue';

type Props = { queue: Queue; query: string; chosen: ReturnType<typeof useQueue> };

/** A queue, what is chosen of it, and the way to one's next ticket. */
export function TicketQueue({ queue, query, chosen }: Props) {
  const navigation = useNavigation<NativeStackNavigationProp<SupportRoutes>>();
  const { loaded, priority, order, choose } = chosen;
  // Before the first answer there are no tickets and the total is 0. That makes isAll true below,
  // but AssignFirst draws nothing without a first ticket.
  const { tickets = [], total = 0 } = loaded.data ?? {};
  // Used only without a search; with one, the empty list speaks of the search even if a priority
  // is chosen too.
  const nothing = priority === 'any' ? 'No tickets in this queue.' : 'No tickets at this priority.';
  // The topic is one string made of all that shapes the list besides the queue, such as
  // "refund,urgent,due". isAll compares the total with what is loaded: 50 of 120 tickets is not
  // all, 120 of 120 is. The solved queue gets no offer to assign.
  return (
    <>
      <QueueChoices priority={priority} order={order} onChoose={choose} />
      <ListFrame
        items={tickets}
        total={total}
        onEnd={loaded.more}
        topic={[query, priority, order].join()}
        renderItem={(ticket) => (
          <TicketCard
            ticket={ticket}
            onOpen={() => navigation.navigate('SupportDetail', { id: ticket.id, title: ticket.key })}
          />
        )}
        empty={<DashedBox inset title={query ? 'No tickets match that search.' : nothing} />}
        footer={
          queue === 'solved' ? null : (
            <View style={styles.row}>
              <AssignFirst tickets={tickets} isAll={total <= tickets.length} onAssigned={loaded.reload} />
            </View>
          )
        }
        loaded={loaded}
        color={GOLD}
      />
    </>
  );
}

const styles = StyleSheet.create({ row: { paddingHorizontal: spacing.lg, paddingTop: spacing.sm } });
