import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';

const FALLBACK = 'The deal didn’t open.';

/** What is to be done about a deal, and what has been done. */
export const useActivities = (dealId: string) =>
  useLoaded(['crm', 'activities', dealId], () => apiClient.crmActivities({ dealId }), FALLBACK);

/** What was learned about a deal. */
export const useNotes = (dealId: string) =>
  useLoaded(['crm', 'notes', dealId], () => apiClient.crmNotes({ dealId }), FALLBACK);
