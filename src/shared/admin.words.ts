import type { AreaWords } from './areaWords';

export const adminWords: AreaWords = {
  fields: {
    billingStateCode: 'Indian state code',
    locale: 'Default language',
    memberUserIds: 'Members',
    region: 'Data region',
    stateRegion: 'State / region',
    timezone: 'Time zone',
  },
  choiceFields: ['provider'],
};
