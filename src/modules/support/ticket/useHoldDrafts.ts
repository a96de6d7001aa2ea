import { useNavigation } from '@react-navigation/native';

import { apiClient } from '@/api/client';
import { ifThere } from '@/api/errors';
import { useAskFirst } from '@/ui/useAskFirst';

import { dropDraft, useDrafts } from './drafts.store';

/** Drafts wait for their writer within the app, but no longer than the page is open. Who signs out sees the last one. */
export function useHoldDrafts() {
  const navigation = useNavigation();
  const tickets = useDrafts();
  const [id = ''] = tickets.slice(-1);
  useAskFirst(tickets.length > 0, {
    saveFirst: async () => {
      // Nobody can send an answer to a ticket that is gone.
      const found = await Promise.all(tickets.map((ticket) => apiClient.getSupportTicket(ticket).catch(ifThere)));
      for (const [index, ticket] of tickets.entries()) if (!found[index]) dropDraft(ticket);
      if (found.some(Boolean)) throw new Error('not sent');
    },
    show: () =>
      navigation.navigate('support', { screen: 'SupportDetail', params: { id, title: '' }, initial: false, pop: true }),
  });
}
