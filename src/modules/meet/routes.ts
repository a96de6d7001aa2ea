import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MeetJoinResult } from '@/shared/meet';
import type { MenuRouteParams } from '@/ui/ways/routeParams';

/** Where a meeting was opened from: its entry in the drawer stays marked. */
type Opener = { from: 'home' | 'scheduled' };

export type MeetRoutes = {
  MeetHome: MenuRouteParams | undefined;
  MeetScheduled: MenuRouteParams | undefined;
  MeetRecordings: MenuRouteParams | undefined;
  MeetSchedule: Opener;
  MeetLobby: Opener & { roomIdOrCode: string; title?: string };
  MeetRoom: Opener & {
    roomIdOrCode: string;
    title?: string;
    /** The answer with which the person comes from the lobby. */
    joined?: MeetJoinResult;
    micOn?: boolean;
    camOn?: boolean;
  };
};

export type MeetScreenProps<Name extends keyof MeetRoutes> = NativeStackScreenProps<MeetRoutes, Name>;
