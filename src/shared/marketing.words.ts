import type { AreaWords } from './areaWords';
import { FLOW_TRIGGER_LABELS } from './marketing';

export const marketingWords: AreaWords = {
  fields: {
    brandColor: 'Brand colour',
    brandLogoUrl: 'Logo URL',
    consentText: 'Consent sentence',
    frequencyCapHours: 'Hours between emails',
    fromLocal: 'From address',
    landingUrl: 'Site Builder page',
    quietEnd: 'Quiet until',
    quietStart: 'Quiet from',
    trigger: 'Starts when',
  },
  choices: FLOW_TRIGGER_LABELS,
};
