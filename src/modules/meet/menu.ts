import type { ModuleLocation, ModuleMenu } from '@/ui/page/moduleMenu';

import type { MeetRoutes } from './routes';

const isMeetingFrom = ({ isOn, params }: ModuleLocation<MeetRoutes>, opener: 'home' | 'scheduled') =>
  isOn('MeetLobby', 'MeetRoom', 'MeetSchedule') && (params.from === 'scheduled') === (opener === 'scheduled');

export const meetMenu: ModuleMenu<MeetRoutes> = {
  entries: {
    '': {
      opens: 'MeetHome',
      isMarked: (place) => place.isNew || place.isOn('MeetHome') || isMeetingFrom(place, 'home'),
    },
    scheduled: {
      opens: 'MeetScheduled',
      isMarked: (place) => place.isOn('MeetScheduled') || isMeetingFrom(place, 'scheduled'),
    },
    recordings: { opens: 'MeetRecordings' },
  },
};
