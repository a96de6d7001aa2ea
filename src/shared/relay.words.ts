import type { AreaWords } from './areaWords';

export const relayWords: AreaWords = { fields: { fromLocal: 'Sender' }, choiceFields: ['scopes'] };
