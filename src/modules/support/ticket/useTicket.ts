import { apiClient } from '@/api/client';
import { suggestArticle } from '@/shared/support';
import { useLoaded } from '@/ui/loading/useLoaded';

/** A ticket with its surroundings. Those that cannot be loaded are left out. */
export function useTicket(id: string) {
  const ticket = useLoaded(['support', 'ticket', id], () => apiClient.getSupportTicket(id), 'Failed to load ticket');
  const { subject = '', requester } = ticket.data ?? {};
  const requesterEmail = requester?.email;

  const look = async () => (await apiClient.supportTicketViewing(id)).viewers.flatMap(({ name }) => name || []);
  const askPast = async () =>
    requesterEmail ? (await apiClient.listSupportTickets({ requesterEmail, limit: 10 })).tickets : [];
  const askArticles = async () =>
    subject ? (await apiClient.listSupportKb({ q: subject.slice(0, 120), limit: 8 })).articles : [];

  const viewers = useLoaded(['support', 'viewers', id], look);
  const past = useLoaded(['support', 'tickets from', requesterEmail], askPast);
  const articles = useLoaded(['support', 'articles on', subject], askArticles);

  return {
    ticket: ticket.data,
    loading: ticket.loading,
    error: ticket.error,
    viewers: viewers.data ?? [],
    past: past.data?.filter((other) => other.id !== id),
    article: suggestArticle(subject, articles.data ?? []),
    reload: () => {
      void viewers.reload();
      void past.reload();
      return ticket.reload();
    },
  };
}
