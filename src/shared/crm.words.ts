import type { AreaWords } from './areaWords';

export const crmWords: AreaWords = {
  fields: { lostReason: 'Why it was lost', title: 'Name' },
  choiceFields: ['outcome'],
};
