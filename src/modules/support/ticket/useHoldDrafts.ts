import { useNavigation } from '@react-navigation/native';

import { apiClient } from '@/api/client';
import { ifThere } from '@/api/errors';
import { useAskFirst } from '@/ui/dialogs/useAskFirst';

import { dropDraft, useDrafts } from './drafts.store';

/** Asks before the page closes or the person signs out while replies are begun: these wait within the app alone. */
export function useHoldDrafts() {
  const navigation = useNavigation();
  const tickets = useDrafts();
  const [id = ''] = tickets.slice(-1);
  useAskFirst(tickets.length > 0, {
    saveFirst: async () => {
      // A deleted ticket takes no answer, so its draft needs no question.
      const found = await Promise.all(tickets.map((ticket) => apiClient.getSupportTicket(ticket).catch(ifThere)));
      for (const [index, ticket] of tickets.entries()) if (!found[index]) dropDraft(ticket);
      if (found.some(Boolean)) throw new Error('not sent');
    },
    show: () =>
      navigation.navigate('support', { screen: 'SupportDetail', params: { id, title: '' }, initial: false, pop: true }),
  });
}
