import type { AreaWords } from './areaWords';

export const relayWords: AreaWords = {
  fields: { fromLocal: 'Sender', url: 'Endpoint address', verifiedAt: 'Verified' },
  choiceFields: ['scopes'],
};
