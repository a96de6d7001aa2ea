import type {
  AddedContact,
  Campaign,
  CampaignNote,
  CampaignPreview,
  CampaignReport,
  CampaignSettings,
  ImportedContacts,
  MarketingAudience,
  MarketingContact,
  MarketingFlow,
  SavedCampaign,
  SignupForm,
} from '@/shared/marketing';
import type {
  AddContact,
  ImportContacts,
  PatchCampaignSettings,
  SaveAutomation,
  SaveCampaign,
  SaveForm,
  UpdateCampaignContact,
} from '@/shared/requests';
import type { SendAllowance } from '@/shared/sending';

import { goingOnFrom } from './goesOnFrom';
import { type RestClient, url } from './rest';

export const marketingOperations = (rest: RestClient) => ({
  campaignSettings: () => rest.get<CampaignSettings>('/marketing/settings'),
  patchCampaignSettings: (input: PatchCampaignSettings) => rest.patch<CampaignSettings>('/marketing/settings', input),
  campaignAllowance: () => rest.get<SendAllowance>('/marketing/allowance'),
  campaignReports: () => rest.get<CampaignReport>('/marketing/reports'),
  unpauseCampaigns: () => rest.post<void>('/marketing/unpause', {}),
  listAudiences: () => rest.get<MarketingAudience[]>('/marketing/audiences'),
  createAudience: (name: string) => rest.post<MarketingAudience>('/marketing/audiences', { name }),
  duplicateAudience: (id: string) => rest.post<void>(url`/marketing/audiences/${id}/duplicate`, {}),
  renameAudience: (id: string, name: string, before?: string) =>
    rest.patch<void>(url`/marketing/audiences/${id}`, goingOnFrom({ name: before }, { name })),
  deleteAudience: (id: string, seen?: object) => rest.delete<void>(url`/marketing/audiences/${id}`, seen),
  saveAudienceSegment: (id: string, segmentJson: string, before?: string) =>
    rest.patch<void>(url`/marketing/audiences/${id}/segment`, goingOnFrom({ segmentJson: before }, { segmentJson })),
  listAudienceContacts: (id: string) => rest.get<MarketingContact[]>(url`/marketing/audiences/${id}/contacts`),
  /** People who are on no list any more. */
  listUnlistedContacts: () => rest.get<MarketingContact[]>('/marketing/contacts'),
  addCampaignContact: (input: AddContact) => rest.post<AddedContact>('/marketing/contacts', input),
  importCampaignContacts: (input: ImportContacts) => rest.post<ImportedContacts>('/marketing/contacts/import', input),
  updateCampaignContact: (id: string, input: UpdateCampaignContact) =>
    rest.patch<void>(url`/marketing/contacts/${id}`, input),
  removeAudienceMember: (id: string, contactId: string) =>
    rest.delete<void>(url`/marketing/audiences/${id}/contacts/${contactId}`),
  deleteCampaignContact: (id: string, seen?: object) => rest.delete<void>(url`/marketing/contacts/${id}`, seen),
  listCampaigns: () => rest.get<Campaign[]>('/marketing/campaigns'),
  saveCampaign: (input: SaveCampaign) => rest.post<SavedCampaign>('/marketing/campaigns', input),
  deleteCampaign: (id: string, seen?: object) => rest.delete<void>(url`/marketing/campaigns/${id}`, seen),
  previewCampaign: (id: string) => rest.get<CampaignPreview>(url`/marketing/campaigns/${id}/preview`),
  campaignComments: (id: string) => rest.get<CampaignNote[]>(url`/marketing/campaigns/${id}/comments`),
  addCampaignComment: (id: string, body: string) => rest.post<void>(url`/marketing/campaigns/${id}/comments`, { body }),
  updateCampaignComment: (id: string, commentId: string, body: string) =>
    rest.patch<void>(url`/marketing/campaigns/${id}/comments/${commentId}`, { body }),
  deleteCampaignComment: (id: string, commentId: string, seen?: object) =>
    rest.delete<void>(url`/marketing/campaigns/${id}/comments/${commentId}`, seen),
  approveCampaign: (id: string, seen?: object) => rest.step<void>(url`/marketing/campaigns/${id}/approve`, seen),
  testCampaign: (id: string) => rest.post<void>(url`/marketing/campaigns/${id}/test`),
  /** Sends a campaign: at a time, or at once without one. */
  sendCampaign: (id: string, scheduledAt?: string, seen: object = {}) =>
    rest.post<void>(url`/marketing/campaigns/${id}/send`, goingOnFrom(seen, scheduledAt ? { scheduledAt } : {})),
  listAutomations: () => rest.get<MarketingFlow[]>('/marketing/automations'),
  saveAutomation: (input: SaveAutomation) => rest.post<MarketingFlow>('/marketing/automations', input),
  deleteAutomation: (id: string, seen?: object) => rest.delete<void>(url`/marketing/automations/${id}`, seen),
  listForms: () => rest.get<SignupForm[]>('/marketing/forms'),
  saveForm: (input: SaveForm) => rest.post<SignupForm>('/marketing/forms', input),
  deleteForm: (id: string, seen?: object) => rest.delete<void>(url`/marketing/forms/${id}`, seen),
});
