import type { output } from 'zod';

import type { CampaignPreview, SessionUser, scheduleCampaignSchema } from '@/shared';
import { DAY, HOUR } from '@/shared/basics/durations';

import { isSwitchedOff } from '../core/access';
import { at, now } from '../core/clock';
import { onDue, someAtATime } from '../core/jobs';
import { checkSeen } from '../core/newest';
import { html } from '../core/page';
import { headOf } from '../core/people';
import { Refusal, refuse } from '../core/refusals';
import { findPerson } from '../core/session';
import type { Org } from '../core/store';
import { digest } from '../core/tokens';
import { deliverMail } from '../mail/mail';
import { isEmptyMessage } from '../sending/emptyMessage';
import { checkSender } from '../sending/senders';
import {
  campaigns,
  findCampaign,
  hasBeenSent,
  issuesOf,
  needsApproval,
  plannedFor,
  type StoredCampaign,
  segmentOf,
} from './campaigns';
import { checkPostalAddress, senderAt, sendingDomain, TESTER, writeLetter } from './letters';
import { countOutcome } from './outcomes';
import { audiences, readersOn, type Subscriber, subscribers } from './people';
import { countWaiting, enqueue } from './queue';
import { campaignAllowance, settingsOf } from './settings';

const LAUNCH = 'send a scheduled campaign';
const UNAPPROVED = 'A colleague has to approve this campaign first.';

/** The person at the screen as a reader, to try a message out. */
const asReader = ({ fullName = '' }: SessionUser) => ({
  id: TESTER,
  fields: { firstName: fullName.split(' ')[0] ?? '' },
});

export function previewCampaign(org: Org, user: SessionUser, id: string): CampaignPreview {
  const campaign = findCampaign(org, id);
  return { html: writeLetter(org, campaign, asReader(user)).body, issues: issuesOf(org, campaign) };
}

/** Sends one copy to the person who asks for it. */
export function testCampaign(org: Org, user: SessionUser, id: string) {
  const campaign = findCampaign(org, id);
  const letter = { ...writeLetter(org, campaign, asReader(user)), to: [{ email: user.email, name: user.fullName }] };
  deliverMail(org, senderAt(org, campaign.fromLocal), letter);
}

/** The mails that a campaign is still to put on their way. Its readers come in some at a time. */
const promises = (org: Org) => org.records<{ id: string; mails: number }>('campaign-promise');

/** Whom a campaign reaches, or the reason why it reaches nobody then. Each month has an allowance of its own. */
function readersOf(org: Org, { audienceId, html: message, fromLocal }: StoredCampaign, time: Date): Subscriber[] {
  const { campaigns_paused, overage_enabled } = settingsOf(org);
  const audience = audienceId ? audiences(org).find(audienceId) : undefined;
  if (isSwitchedOff(org, 'marketing')) refuse(409, 'Campaigns is switched off.');
  if (campaigns_paused) refuse(409, 'Sending is paused. Resume it on the list of campaigns.');
  if (!audience) return refuse(409, 'Choose an audience first.');
  if (isEmptyMessage(message)) refuse(409, 'The message is empty. Write it first.');
  checkPostalAddress(org);
  sendingDomain(org);
  checkSender(org, fromLocal); // Somebody here may have got this address since.
  const readers = readersOn(org, audience);
  if (readers.length === 0) refuse(409, `Nobody on “${audience.name}” can get this campaign now.`);
  const { includedEmails, usedEmails } = at(time, () => campaignAllowance(org));
  const left = Math.max(0, includedEmails - usedEmails - countWaiting(org) - promises(org).sum('mails'));
  if (readers.length > left && !overage_enabled)
    refuse(409, `This campaign reaches ${readers.length} people, and ${left} e-mails are left this month.`);
  return readers;
}

/** Sends a campaign once, now or later, however often somebody asks for it. */
export function sendCampaign(org: Org, id: string, step: output<typeof scheduleCampaignSchema> = {}) {
  const { scheduledAt } = step;
  const campaign = findCampaign(org, id);
  checkSeen({ ...campaign, segmentJson: segmentOf(org, campaign) }, step);
  if (campaign.status === 'sent') hasBeenSent();
  if (needsApproval(org, campaign)) refuse(409, UNAPPROVED);
  const time = scheduledAt && new Date(scheduledAt) > now() ? new Date(scheduledAt) : now();
  const readers = readersOf(org, campaign, time);
  if (scheduledAt && time > now()) {
    campaigns(org).put({ ...campaign, status: 'scheduled', scheduledAt });
    return org.schedule(LAUNCH, time, { id, scheduledAt });
  }
  // The order is random but always the same, so that nobody can choose who is held out.
  const shuffled = readers
    .map((reader) => ({ id: reader.id, lot: digest(id + reader.id) }))
    .sort((one, other) => (one.lot < other.lot ? -1 : 1));
  const heldOut = Math.round((shuffled.length * campaign.holdoutPct) / 100);
  if (heldOut > 0) countOutcome(org, 'holdout', heldOut);
  campaigns(org).put({ ...campaign, status: 'sent' });
  const readerIds = shuffled.slice(heldOut).map((reader) => reader.id);
  promises(org).put({ id, mails: readerIds.length });
  enqueueAll(org, id, readerIds);
}

const enqueueAll = someAtATime('send a campaign to its readers', 100, (org, campaignId: string, ids: string[]) => {
  const mails = (promises(org).find(campaignId)?.mails ?? 0) - ids.length;
  if (mails > 0) promises(org).put({ id: campaignId, mails });
  else promises(org).remove(campaignId);
  const campaign = campaigns(org).find(campaignId);
  if (!campaign) return;
  const readers = subscribers(org).where({}, { among: { id: ids } });
  enqueue(org, readers, campaign, { campaignId, audienceId: campaign.audienceId ?? undefined });
});

/** Why a campaign cannot go out now, if so. */
function obstacle(org: Org, campaign: StoredCampaign) {
  try {
    readersOf(org, campaign, now());
  } catch (failure) {
    if (failure instanceof Refusal) return failure.message;
    throw failure;
  }
}

/** Makes a campaign that has missed its time a draft again, and tells whoever has written it. */
function giveBack(org: Org, campaign: StoredCampaign, reason: string) {
  campaigns(org).put({ ...campaign, status: 'draft', scheduledAt: undefined });
  const writers = campaign.writerIds.flatMap((id) => findPerson(org, id) ?? []);
  for (const { email } of writers.length > 0 ? writers : [headOf(org)]) {
    const body = html`<p>“${campaign.name}” was to go out on ${plannedFor(org, campaign)}, and did not. ${reason}</p>
      <p>It is a draft again. Send it when you are ready.</p>`.text;
    const letter = { to: [{ email }], subject: `Not sent: ${campaign.name}`, body };
    deliverMail(org, { email, name: 'Campaigns' }, letter);
  }
}

/** Launches a campaign, unless somebody has changed it or planned it anew. After a day, old news is none. */
onDue<{ id: string; scheduledAt: string }>(LAUNCH, (org, { id, scheduledAt }) => {
  const campaign = campaigns(org).find(id);
  if (campaign?.status !== 'scheduled' || campaign.scheduledAt !== scheduledAt) return;
  if (needsApproval(org, campaign)) return giveBack(org, campaign, UNAPPROVED);
  const reason = obstacle(org, campaign);
  const time = now().getTime();
  if (time > Date.parse(scheduledAt) + DAY) giveBack(org, campaign, reason ?? 'This server was off at that time.');
  else if (reason) org.schedule(LAUNCH, new Date(time + HOUR), { id, scheduledAt });
  else sendCampaign(org, id);
});
