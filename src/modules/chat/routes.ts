/*
 * Lists the chat screens with the parameters that each one takes, and derives a screen's props
 * from that list, so that navigation and parameters are checked against one map.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/ways/routeParams';

type Space = { spaceId: string; title: string };

export type ChatRoutes = {
  ChatList: MenuRouteParams | undefined;
  ChatHome: undefined;
  ChatRoom: Space;
  ChatNewDm: undefined;
  ChatNewGroup: undefined;
  ChatInfo: Space;
  ChatForward: { spaceId: string; messageIds: string[] };
  ChatStarred: undefined;
  ChatSearch: { spaceId?: string } | undefined;
};

export type ChatScreenProps<Name extends keyof ChatRoutes> = NativeStackScreenProps<ChatRoutes, Name>;
