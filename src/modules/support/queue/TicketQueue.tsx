import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { type TicketQueue as Queue, sortTickets, type TicketList, type TicketOrder } from '@/shared/support';
import { GOLD } from '@/theme/palettes';
import { spacing } from '@/theme/tokens';
import { DashedBox } from '@/ui/DashedBox';
import { ListFrame } from '@/ui/ListFrame';
import type { LoadState } from '@/ui/useLoaded';

import type { SupportRoutes } from '../routes';
import { AssignFirst } from './AssignFirst';
import { type Priority, QueueChoices } from './QueueChoices';
import { TicketCard } from './TicketCard';

type Props = { queue: Queue; query: string; loaded: LoadState & { data?: TicketList } };

/** The tickets of a queue, in the order and of the priority that a person chooses. Each queue starts with the usual one. */
export function TicketQueue({ queue, query, loaded }: Props) {
  const navigation = useNavigation<NativeStackNavigationProp<SupportRoutes>>();
  const [priority, setPriority] = useState<Priority>('any');
  const [order, setOrder] = useState<TicketOrder>('due');
  const { tickets: received = [], total = 0 } = loaded.data ?? {};
  const chosen = received.filter((ticket) => priority === 'any' || ticket.priority === priority);
  const tickets = sortTickets(chosen, order);
  const nothing = priority === 'any' ? 'No tickets in this queue.' : 'No tickets at this priority.';
  return (
    <>
      <QueueChoices priority={priority} onPriority={setPriority} order={order} onOrder={setOrder} />
      <ListFrame
        items={tickets}
        received={received.length}
        total={total}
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
              <AssignFirst tickets={tickets} isAll={total <= received.length} onAssigned={loaded.reload} />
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
