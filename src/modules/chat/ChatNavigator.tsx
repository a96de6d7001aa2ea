import { createNativeStackNavigator } from '@/platform/standIns/stackNavigator';
import { useModuleStack } from '@/ui/ways/useModuleStack';

import { ChatForwardScreen } from './find/ChatForwardScreen';
import { ChatSearchScreen } from './find/ChatSearchScreen';
import { ChatStarredScreen } from './find/ChatStarredScreen';
import { ChatHomeScreen } from './home/ChatHomeScreen';
import { ChatInfoScreen } from './info/ChatInfoScreen';
import { ChatListScreen } from './list/ChatListScreen';
import { ChatRoomScreen } from './room/ChatRoomScreen';
import { useHoldDrafts } from './room/useHoldDrafts';
import type { ChatRoutes } from './routes';
import { ChatNewDmScreen } from './start/ChatNewDmScreen';
import { ChatNewGroupScreen } from './start/ChatNewGroupScreen';

const Stack = createNativeStackNavigator<ChatRoutes>();

/** The screen rises like a modal. The system's own modals would also cover the drawer, which opens over these screens. */
const RISING = { animation: 'slide_from_bottom' } as const;

export default function ChatNavigator() {
  useHoldDrafts();
  return (
    <Stack.Navigator {...useModuleStack()}>
      <Stack.Screen name="ChatList" component={ChatListScreen} options={{ title: 'Chats' }} />
      <Stack.Screen name="ChatHome" component={ChatHomeScreen} options={{ title: 'Home' }} />
      <Stack.Screen name="ChatRoom" component={ChatRoomScreen} options={{ title: 'Chat' }} />
      <Stack.Screen name="ChatNewDm" component={ChatNewDmScreen} options={{ title: 'New chat', ...RISING }} />
      <Stack.Screen name="ChatNewGroup" component={ChatNewGroupScreen} options={{ title: 'New group', ...RISING }} />
      <Stack.Screen name="ChatInfo" component={ChatInfoScreen} options={{ title: 'Chat info' }} />
      <Stack.Screen name="ChatForward" component={ChatForwardScreen} options={{ title: 'Forward', ...RISING }} />
      <Stack.Screen name="ChatStarred" component={ChatStarredScreen} options={{ title: 'Starred' }} />
      <Stack.Screen name="ChatSearch" component={ChatSearchScreen} options={{ title: 'Search' }} />
    </Stack.Navigator>
  );
}
