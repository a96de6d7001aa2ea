import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { NotBuiltScreen } from '@/ui/NotBuiltScreen';

import type { ChatRoutes } from './routes';

const Stack = createNativeStackNavigator<ChatRoutes>();

const NotBuilt = () => <NotBuiltScreen module="Chat" />;

export default function ChatNavigator() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="ChatList" component={NotBuilt} options={{ title: 'Chats' }} />
      <Stack.Screen name="ChatHome" component={NotBuilt} options={{ title: 'Home' }} />
      <Stack.Screen name="ChatRoom" component={NotBuilt} options={{ title: 'Chat' }} />
      <Stack.Screen name="ChatNewDm" component={NotBuilt} options={{ title: 'New chat', presentation: 'modal' }} />
      <Stack.Screen name="ChatNewGroup" component={NotBuilt} options={{ title: 'New group', presentation: 'modal' }} />
      <Stack.Screen name="ChatInfo" component={NotBuilt} options={{ title: 'Chat info' }} />
      <Stack.Screen name="ChatForward" component={NotBuilt} options={{ title: 'Forward', presentation: 'modal' }} />
      <Stack.Screen name="ChatStarred" component={NotBuilt} options={{ title: 'Starred' }} />
      <Stack.Screen name="ChatSearch" component={NotBuilt} options={{ title: 'Search' }} />
    </Stack.Navigator>
  );
}
