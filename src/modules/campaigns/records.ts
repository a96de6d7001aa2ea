import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';

// Records that several screens and the menu show. Whoever asks again renews them for all.

export const useCampaigns = () =>
  useLoaded(['campaigns', 'campaigns'], () => apiClient.listCampaigns(), 'Could not load campaigns');

export const useAudiences = (fallback = 'Could not load audiences') =>
  useLoaded(['campaigns', 'audiences'], () => apiClient.listAudiences(), fallback);

/** The id of a list that stands for people who are on no audience. */
export const NO_LIST = 'none';

export const usePeople = (audienceId: string) =>
  useLoaded(
    ['campaigns', 'people', audienceId],
    () => (audienceId === NO_LIST ? apiClient.listUnlistedContacts() : apiClient.listAudienceContacts(audienceId)),
    'Could not load people',
  );

export const useFlows = () =>
  useLoaded(['campaigns', 'flows'], () => apiClient.listAutomations(), 'Could not load flows');

export const useForms = () => useLoaded(['campaigns', 'forms'], () => apiClient.listForms(), 'Could not load flows');

export const useSettings = () =>
  useLoaded(['campaigns', 'settings'], () => apiClient.campaignSettings(), 'Could not load settings');

export const useReport = () =>
  useLoaded(['campaigns', 'report'], () => apiClient.campaignReports(), 'Could not load reports');
