import type { AreaWords } from './areaWords';

export const crmWords: AreaWords = {
  fields: {
    accountName: 'Company',
    body: 'Note',
    contactEmail: 'Email',
    contactName: 'Person',
    'leads contactName': 'Name',
    lostReason: 'Why it was lost',
    ownerName: 'Owner',
    stageLabel: 'Stage',
    title: 'Name',
  },
  choiceFields: ['outcome'],
};
