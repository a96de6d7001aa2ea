import type {
  PortalAskResult,
  PortalBranch,
  PortalChangelogEntry,
  PortalDocPage,
  PortalImportResult,
  PortalInsights,
  PortalOverview,
  PortalPreview,
  PortalRedirect,
  PortalReview,
  PortalSdk,
  PortalSdkLanguage,
  PortalSite,
  PortalSpec,
  PortalSpecDetail,
} from '@/shared/portal';
import type {
  AddPortalReview,
  CreatePortal,
  CreatePortalBranch,
  CreatePortalChangelog,
  SavePortalPage,
  SavePortalSpec,
  UpdatePortal,
} from '@/shared/requests';

import { havingSeen } from './goesOnFrom';
import { type RestClient, url } from './rest';

export const portalOperations = (rest: RestClient) => ({
  portalOverview: () => rest.get<PortalOverview>('/portal'),
  portalCreate: (input: CreatePortal) => rest.post<PortalSite>('/portal/sites', input),
  portalSite: (id: string) => rest.get<PortalSite>(url`/portal/sites/${id}`),
  portalUpdate: (id: string, input: UpdatePortal) => rest.patch<void>(url`/portal/sites/${id}`, input),
  portalDelete: (id: string, seen?: object) => rest.delete<void>(url`/portal/sites/${id}`, seen),
  portalCheckDomain: (id: string) => rest.look<{ detail: string }>(url`/portal/sites/${id}/domain-check`, {}),
  portalPages: (id: string) => rest.get<PortalDocPage[]>(url`/portal/sites/${id}/pages`),
  portalCreatePage: (id: string, input: SavePortalPage) => rest.post<void>(url`/portal/sites/${id}/pages`, input),
  portalSavePage: (id: string, pageId: string, input: SavePortalPage) =>
    rest.patch<void>(url`/portal/pages/${pageId}?portalId=${id}`, input),
  portalDeletePage: (id: string, seen?: object) => rest.delete<void>(url`/portal/pages/${id}`, seen),
  portalPublishDrafts: (id: string, seen?: object) =>
    rest.step<{ published: number }>(url`/portal/sites/${id}/publish-drafts`, seen, {}),
  portalSpecs: (id: string) => rest.get<PortalSpec[]>(url`/portal/sites/${id}/specs`),
  portalSaveSpec: (id: string, input: SavePortalSpec) =>
    rest.post<PortalSpecDetail>(url`/portal/sites/${id}/specs`, input),
  portalSpec: (specId: string) => rest.get<PortalSpecDetail>(url`/portal/specs/${specId}`),
  portalChangelog: (id: string) => rest.get<PortalChangelogEntry[]>(url`/portal/sites/${id}/changelog`),
  portalCreateChangelog: (id: string, input: CreatePortalChangelog) =>
    rest.post<void>(url`/portal/sites/${id}/changelog`, input),
  portalDeleteChangelog: (id: string, seen?: object) => rest.delete<void>(url`/portal/changelog/${id}`, seen),
  portalBranches: (id: string) => rest.get<PortalBranch[]>(url`/portal/sites/${id}/branches`),
  portalCreateBranch: (id: string, input: CreatePortalBranch) =>
    rest.post<PortalBranch>(url`/portal/sites/${id}/branches`, input),
  portalReviews: (branchId: string) => rest.get<PortalReview[]>(url`/portal/branches/${branchId}/reviews`),
  portalAddReview: (branchId: string, input: AddPortalReview) =>
    rest.post<void>(url`/portal/branches/${branchId}/reviews`, input),
  portalMerge: (branchId: string, seen?: object) => rest.step<void>(url`/portal/branches/${branchId}/merge`, seen, {}),
  portalInsights: (id: string) => rest.get<PortalInsights>(url`/portal/sites/${id}/insights`),
  portalAsk: (id: string, question: string) => rest.post<PortalAskResult>(url`/portal/sites/${id}/ask`, { question }),
  portalDraftQuestion: (id: string, question: string) =>
    rest.post<void>(url`/portal/sites/${id}/draft-question`, { question }),
  portalDraftGap: (id: string) => rest.post<void>(url`/portal/sites/${id}/draft-gap`, {}),
  portalSdks: (id: string) => rest.get<PortalSdk[]>(url`/portal/sites/${id}/sdk`),
  portalGenerateSdk: (id: string, language: PortalSdkLanguage) =>
    rest.post<void>(url`/portal/sites/${id}/sdk`, { language }),
  portalImport: (id: string, markdown: string, replaced?: PortalDocPage[]) =>
    rest.post<PortalImportResult>(url`/portal/sites/${id}/import`, havingSeen({ replaced }, { markdown })),
  portalReplacedByImport: (id: string, markdown: string) =>
    rest.look<PortalDocPage[]>(url`/portal/sites/${id}/import/replaced`, { markdown }),
  portalRedirects: (id: string) => rest.get<PortalRedirect[]>(url`/portal/sites/${id}/redirects`),
  portalDeleteRedirect: (id: string, seen?: object) => rest.delete<void>(url`/portal/redirects/${id}`, seen),
  portalPreview: (id: string, path = '') => rest.get<PortalPreview>(url`/portal/sites/${id}/preview`, { path }),
});
