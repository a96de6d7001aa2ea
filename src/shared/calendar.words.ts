import type { AreaWords } from './areaWords';

export const calendarWords: AreaWords = {
  fields: { attendees: 'Guests', description: 'Notes', endAt: 'Ends', startAt: 'Starts' },
};
