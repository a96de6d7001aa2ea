import type { AreaWords } from './areaWords';

export const adminWords: AreaWords = {
  fields: {
    billingStateCode: 'Indian state code',
    dnsVerified: 'Verified',
    locale: 'Default language',
    memberCount: 'Members',
    memberUserIds: 'Members',
    region: 'Data region',
    stateRegion: 'State / region',
    timezone: 'Time zone',
  },
  choiceFields: ['provider'],
};
