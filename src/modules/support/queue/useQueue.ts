import { useState } from 'react';

import { apiClient } from '@/api/client';
import type { TicketOrder, TicketQueue } from '@/shared/support';

import { useLongList } from '../useLongList';
import type { Priority } from './QueueChoices';

type Choice = { priority: Priority; order: TicketOrder };
const USUAL: Choice = { priority: 'any', order: 'due' };

/** The tickets of a queue, in the order and of the priority that a person chooses. Each queue starts with the usual one. */
export function useQueue(queue: TicketQueue, query: string) {
  const [last, setLast] = useState({ queue, ...USUAL });
  const { priority, order } = last.queue === queue ? last : USUAL;
  const criteria = { queue, q: query, order, priority: priority === 'any' ? undefined : priority };
  const ask = (page: object) => apiClient.listSupportTickets({ ...criteria, ...page });
  const loaded = useLongList('tickets', [queue, query, priority, order], ask, 'Failed to load tickets');
  return {
    loaded,
    priority,
    order,
    choose: (change: Partial<Choice>) => setLast({ queue, priority, order, ...change }),
  };
}
