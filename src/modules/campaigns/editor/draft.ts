import type { Campaign } from '@/shared/marketing';
import { copyName } from '@/shared/messageText';
import type { SaveCampaign } from '@/shared/requests';

export type Draft = Omit<Campaign, 'id' | 'status' | 'subjectB'> & { subjectB: string };

const EMPTY_MESSAGE = '<p></p>';

const NEW: Draft = {
  name: '',
  subject: '',
  subjectB: '',
  html: '<p>Hi {{first_name}},</p>',
  blocksJson: '[]',
  audienceId: null,
  samplePct: 0,
  holdoutPct: 0,
  fromLocal: 'news',
  rssUrl: null,
  sendTimeTest: false,
};

/** What the editor holds of a campaign or of its copy. Most of it is not shown there and comes back unchanged. */
export function draftOf(campaign: Campaign | undefined, isCopy: boolean): Draft {
  if (!campaign) return NEW;
  return {
    name: isCopy ? copyName(campaign.name, 160) : campaign.name,
    subject: campaign.subject,
    subjectB: campaign.subjectB ?? '',
    html: campaign.html || EMPTY_MESSAGE,
    blocksJson: campaign.blocksJson || '[]',
    audienceId: campaign.audienceId,
    samplePct: campaign.samplePct ?? 0,
    holdoutPct: campaign.holdoutPct ?? 0,
    fromLocal: campaign.fromLocal || 'news',
    rssUrl: campaign.rssUrl || null,
    sendTimeTest: !isCopy && Boolean(campaign.sendTimeTest),
  };
}

export function requestOf(draft: Draft, id?: string): SaveCampaign {
  const fromLocal = draft.fromLocal.trim().toLowerCase() || 'news';
  if (fromLocal === 'receipts') throw new Error('The local part receipts is reserved for Relay.');
  return { ...draft, ...(id && { id }), name: draft.name.trim(), subject: draft.subject.trim(), fromLocal };
}
