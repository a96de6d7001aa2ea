import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  type Campaign,
  type CampaignIssue,
  type CampaignNote,
  type SavedCampaign,
  SEND_TIME_MIN_AUDIENCE,
  type SessionUser,
  type saveCampaignSchema,
} from '@/shared';

import { organizationOf } from '../admin/organization';
import { now } from '../core/clock';
import { checkSeen, onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { whenAt } from '../core/when';
import { isEmptyMessage } from '../sending/emptyMessage';
import { checkSender } from '../sending/senders';
import { unknownTags } from './letters';
import { audiences, memberships } from './people';
import { callOff } from './queue';
import { settingsOf } from './settings';

export type StoredCampaign = Campaign & {
  scheduledAt?: string;
  createdAt: string;
  /** Everybody who has changed what the campaign says or whom it goes to. */
  writerIds: string[];
  /** Who has approved it, and for whom of its audience. */
  approval?: { by: string; segmentJson?: string };
};

export const campaigns = (org: Org) => org.records<StoredCampaign>('campaign');

export const findCampaign = (org: Org, id: string) => campaigns(org).need(id, 'This campaign no longer exists.');

export const segmentOf = (org: Org, { audienceId }: StoredCampaign) =>
  audiences(org).find(audienceId ?? '')?.segmentJson;

/**
 * Whether a colleague still has to approve a campaign. An approval holds for these words and these readers, and nobody
 * approves their own.
 */
export function needsApproval(org: Org, campaign: StoredCampaign) {
  const { approval, writerIds } = campaign;
  const isApproved = approval && !writerIds.includes(approval.by) && approval.segmentJson === segmentOf(org, campaign);
  return settingsOf(org).approval_required && !isApproved;
}

function viewCampaign(org: Org, stored: StoredCampaign): Campaign {
  const { createdAt: _, writerIds: __, scheduledAt: ___, approval: ____, ...campaign } = stored;
  return campaign.status === 'approved' && needsApproval(org, stored) ? { ...campaign, status: 'draft' } : campaign;
}

/** All campaigns, the latest first. */
export const listCampaigns = (org: Org): Campaign[] =>
  campaigns(org)
    .where({}, { by: 'createdAt', descending: true })
    .map((campaign) => viewCampaign(org, campaign));

export const hasBeenSent = () =>
  refuse(409, 'This campaign has been sent. Make a copy to change it or to send it again.');

export function saveCampaign(org: Org, user: SessionUser, input: output<typeof saveCampaignSchema>): SavedCampaign {
  const before = input.id ? findCampaign(org, input.id) : undefined;
  const { id = randomUUID(), ...fields } = onNewest(before ?? {}, input);
  if (fields.fromLocal === 'receipts') refuse(400, 'The local part receipts is reserved for Relay.');
  if (before?.status === 'sent') hasBeenSent();
  checkSender(org, fields.fromLocal);

  const { subjectB = '', audienceId = null, rssUrl = null } = fields;
  const content = { ...fields, subjectB, audienceId, rssUrl };
  const isChanged = !before || JSON.stringify({ ...before, ...content, name: before.name }) !== JSON.stringify(before);
  const writerIds = before?.writerIds ?? [];
  // A change takes the approval and the schedule back: they were for what stood there before.
  const changes = { status: 'draft' as const, writerIds: [...new Set([...writerIds, user.id])], approval: undefined };
  const campaign = campaigns(org).put({
    createdAt: now().toISOString(),
    status: 'draft',
    writerIds,
    ...before,
    ...content,
    id,
    ...(isChanged && changes),
  });
  const calledOff = isChanged && before?.status === 'scheduled' ? [{ detail: calledOffFrom(org, before) }] : [];
  return { id, status: viewCampaign(org, campaign).status, issues: [...calledOff, ...issuesOf(org, campaign)] };
}

export const plannedFor = (org: Org, { scheduledAt = '' }: StoredCampaign) =>
  whenAt(scheduledAt, organizationOf(org).timezone);

/** The reason for a draft that was planned. It is told, so that nobody waits for a campaign that does not go out. */
const calledOffFrom = (org: Org, campaign: StoredCampaign) =>
  `This was to go out on ${plannedFor(org, campaign)}. It has changed, so it waits until you send it.`;

/** What would keep a campaign from being sent, or its readers from understanding it. */
export function issuesOf(org: Org, campaign: Campaign): CampaignIssue[] {
  const { audienceId, html, sendTimeTest } = campaign;
  const audience = audienceId && audiences(org).find(audienceId);
  const issues = [
    !audienceId && 'Choose an audience before you send this.',
    audienceId && !audience && 'The audience of this campaign is gone. Choose another one.',
    !settingsOf(org).postal_address && 'Add your postal address in Settings. Marketing mail has to carry it.',
    isEmptyMessage(html) && 'The message is empty.',
    ...unknownTags(org, campaign).map((tag) => `{{${tag}}} stands for nothing and stays empty.`),
    sendTimeTest &&
      memberships(org).count({ audienceId: audienceId ?? '' }) < SEND_TIME_MIN_AUDIENCE &&
      `A test of sending times needs at least ${SEND_TIME_MIN_AUDIENCE} people.`,
  ];
  return issues.flatMap((detail) => (detail ? [{ detail }] : []));
}

export function approveCampaign(org: Org, user: SessionUser, id: string, step: object) {
  const campaign = findCampaign(org, id);
  checkSeen({ ...campaign, segmentJson: segmentOf(org, campaign) }, step);
  if (campaign.status === 'sent') hasBeenSent();
  if (campaign.status === 'scheduled') refuse(409, 'This campaign is scheduled already.');
  if (settingsOf(org).approval_required && campaign.writerIds.includes(user.id))
    refuse(403, 'You have written this campaign, so a colleague approves it.');
  const approval = { by: user.id, segmentJson: segmentOf(org, campaign) };
  campaigns(org).put({ ...campaign, status: 'approved', approval });
}

const SENT_MEANWHILE = 'This campaign has been sent meanwhile. Deleted now, it would not reach everybody.';

export function deleteCampaign(org: Org, id: string, step: object) {
  const { status, ...content } = viewCampaign(org, findCampaign(org, id));
  checkSeen({ status }, step, status === 'sent' ? SENT_MEANWHILE : undefined);
  checkSeen(content, step);
  campaigns(org).remove(id);
  callOff(org, { campaignId: id });
  notes(org).removeWhere({ campaignId: id });
}

type StoredNote = CampaignNote & { campaignId: string; authorId: string };

const notes = (org: Org) => org.records<StoredNote>('campaign-note');

const findNote = (org: Org, campaignId: string, id: string) =>
  notes(org).need(id, 'This note no longer exists.', (note) => note.campaignId === campaignId);

export const listNotes = (org: Org, campaignId: string): CampaignNote[] =>
  notes(org)
    .where({ campaignId: findCampaign(org, campaignId).id })
    .map(({ id, body }) => ({ id, body }));

export function addNote(org: Org, user: SessionUser, campaignId: string, body: string) {
  notes(org).put({ id: randomUUID(), campaignId: findCampaign(org, campaignId).id, authorId: user.id, body });
}

export function changeNote(org: Org, campaignId: string, id: string, input: { body: string }) {
  const note = findNote(org, campaignId, id);
  notes(org).put({ ...note, ...onNewest(note, input) });
}

export function deleteNote(org: Org, campaignId: string, id: string, step: object) {
  checkSeen(findNote(org, campaignId, id), step);
  notes(org).remove(id);
}
