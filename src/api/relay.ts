import type { CampaignReport } from '@/shared/marketing';
import type {
  RelayDomain,
  RelayKey,
  RelayMessage,
  RelaySettings,
  RelaySmtpCredential,
  RelaySuppression,
  RelayTemplate,
  RelayWebhook,
  WithSecret,
} from '@/shared/relay';
import type {
  AddSuppression,
  CreateRelayKey,
  PatchRelayKey,
  PatchRelaySettings,
  RemoveSuppression,
  SaveRelayTemplate,
  SendRelay,
} from '@/shared/requests';
import type { SendAllowance } from '@/shared/sending';

import { havingSeen } from './goesOnFrom';
import { type RestClient, url } from './rest';

export const relayOperations = (rest: RestClient) => ({
  relaySettings: () => rest.get<RelaySettings>('/relay/settings'),
  relayAllowance: () => rest.get<SendAllowance>('/relay/allowance'),
  patchRelaySettings: (input: PatchRelaySettings) => rest.patch<RelaySettings>('/relay/settings', input),
  relayActivity: () => rest.get<RelayMessage[]>('/relay/activity'),
  relayReports: () => rest.get<CampaignReport>('/relay/reports'),
  unpauseRelay: () => rest.post<void>('/relay/unpause'),
  listRelayKeys: () => rest.get<RelayKey[]>('/relay/keys'),
  createRelayKey: (input: CreateRelayKey) => rest.post<WithSecret<RelayKey>>('/relay/keys', input),
  patchRelayKey: (id: string, input: PatchRelayKey) => rest.patch<void>(url`/relay/keys/${id}`, input),
  revokeRelayKey: (id: string, seen?: object) => rest.step<void>(url`/relay/keys/${id}/revoke`, seen),
  listRelaySmtp: () => rest.get<RelaySmtpCredential[]>('/relay/smtp'),
  createRelaySmtp: () => rest.post<WithSecret<RelaySmtpCredential>>('/relay/smtp'),
  revokeRelaySmtp: (id: string, seen?: object) => rest.step<void>(url`/relay/smtp/${id}/revoke`, seen),
  listRelayDomains: () => rest.get<RelayDomain[]>('/relay/domains'),
  addRelayDomain: (domain: string) => rest.post<RelayDomain>('/relay/domains', { domain }),
  verifyRelayDomain: (id: string) => rest.look<RelayDomain>(url`/relay/domains/${id}/verify`),
  deleteRelayDomain: (id: string, seen?: object) => rest.delete<void>(url`/relay/domains/${id}`, seen),
  listRelayTemplates: () => rest.get<RelayTemplate[]>('/relay/templates'),
  saveRelayTemplate: (input: SaveRelayTemplate) => rest.post<RelayTemplate>('/relay/templates', input),
  /** Restores a version. The latest has the index 0. */
  restoreRelayTemplate: (id: string, index: number, seen: object = {}) =>
    rest.post<RelayTemplate>(url`/relay/templates/${id}/restore`, havingSeen(seen, { index })),
  deleteRelayTemplate: (id: string, seen?: object) => rest.delete<void>(url`/relay/templates/${id}`, seen),
  sendRelay: (input: SendRelay) => rest.post<{ status?: string }>('/relay/send', input),
  listRelaySuppressions: () => rest.get<RelaySuppression[]>('/relay/suppressions'),
  addRelaySuppression: (input: AddSuppression) => rest.post<void>('/relay/suppressions', input),
  removeRelaySuppression: (input: RemoveSuppression) => rest.post<void>('/relay/suppressions/remove', input),
  listRelayWebhooks: () => rest.get<RelayWebhook[]>('/relay/webhooks'),
  createRelayWebhook: (address: string) => rest.post<WithSecret<RelayWebhook>>('/relay/webhooks', { url: address }),
  patchRelayWebhook: (id: string, enabled: boolean) => rest.patch<void>(url`/relay/webhooks/${id}`, { enabled }),
  replayRelayWebhook: (id: string) => rest.post<void>(url`/relay/webhooks/${id}/replay`),
  deleteRelayWebhook: (id: string, seen?: object) => rest.delete<void>(url`/relay/webhooks/${id}`, seen),
});
