import type { AreaWords } from './areaWords';
import { FLOW_TRIGGER_LABELS } from './marketing';

export const marketingWords: AreaWords = {
  fields: {
    blocksJson: 'Message',
    body: 'Note',
    brandColor: 'Brand colour',
    brandLogoUrl: 'Logo URL',
    consentText: 'Consent sentence',
    csv: 'Contacts',
    definitionJson: 'Steps',
    frequencyCapHours: 'Hours between emails',
    fromLocal: 'From address',
    holdoutPct: 'Held out in per cent',
    landingUrl: 'Site Builder page',
    quietEnd: 'Quiet until',
    quietStart: 'Quiet from',
    rssUrl: 'RSS feed',
    samplePct: 'Test sample in per cent',
    segmentJson: 'Tags',
    sendTimeTest: 'Test of sending times',
    subjectB: 'Second subject',
    trigger: 'Starts when',
    url: 'URL',
  },
  choices: {
    ...FLOW_TRIGGER_LABELS,
    'status approved': 'Ready to send',
    'status pending': 'Waiting to confirm',
    'status unsubscribed': 'Unsubscribed',
  },
};
