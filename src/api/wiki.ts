import type {
  CreateWikiSpace,
  SaveWikiPage,
  UpdateWikiSpace,
  WikiAsk,
  WikiDraft,
  WikiFeedback,
  WikiImport,
} from '@/shared/requests';
import type {
  WikiAskResult,
  WikiImportResult,
  WikiInsights,
  WikiOverview,
  WikiPageDetail,
  WikiPageLink,
  WikiPageSummary,
  WikiSearchResult,
  WikiSpaceDetail,
} from '@/shared/wiki';

import { type RestClient, url } from './rest';

export const wikiOperations = (rest: RestClient) => ({
  wikiOverview: () => rest.get<WikiOverview>('/wiki'),
  wikiCreateSpace: (input: CreateWikiSpace) => rest.post<{ id: string; name: string }>('/wiki/spaces', input),
  wikiSpace: (id: string) => rest.get<WikiSpaceDetail>(url`/wiki/spaces/${id}`),
  wikiUpdateSpace: (id: string, input: UpdateWikiSpace) => rest.patch<void>(url`/wiki/spaces/${id}`, input),
  wikiPage: (id: string) => rest.get<WikiPageDetail>(url`/wiki/pages/${id}`),
  wikiCreatePage: (input: SaveWikiPage) => rest.post<WikiPageLink>('/wiki/pages', input),
  wikiSavePage: (id: string, input: SaveWikiPage) => rest.patch<WikiPageDetail>(url`/wiki/pages/${id}`, input),
  wikiPublish: (id: string, seen?: object) => rest.step<WikiPageDetail>(url`/wiki/pages/${id}/publish`, seen, {}),
  wikiVerify: (id: string, seen?: object) => rest.step<WikiPageDetail>(url`/wiki/pages/${id}/verify`, seen, {}),
  wikiView: (id: string) => rest.look<void>(url`/wiki/pages/${id}/view`, {}),
  wikiQueue: () => rest.get<WikiPageSummary[]>('/wiki/reviews'),
  wikiInsights: () => rest.get<WikiInsights>('/wiki/insights'),
  wikiSearch: (q: string) => rest.get<WikiSearchResult>('/wiki/search', { q }),
  wikiAsk: (input: WikiAsk) => rest.post<WikiAskResult>('/wiki/ask', input),
  wikiFeedback: (input: WikiFeedback) => rest.post<void>('/wiki/ask/feedback', input),
  wikiImport: (input: WikiImport) => rest.post<WikiImportResult>('/wiki/import', input),
  wikiDraft: (input: WikiDraft) => rest.post<WikiPageLink>('/wiki/drafts', input),
});
