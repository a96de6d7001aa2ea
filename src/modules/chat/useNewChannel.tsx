import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useState } from 'react';

import type { ChatSpace } from '@/shared/chat';

import { CreateChannelModal } from './CreateChannelModal';
import type { ChatRoutes } from './routes';
import { useSpaceNames } from './useSpaceNames';

/** Lets the person make a channel, which then opens. Each time the sheet begins anew. */
export function useNewChannel() {
  const navigation = useNavigation<NativeStackNavigationProp<ChatRoutes>>();
  const nameOf = useSpaceNames();
  const [privacy, setPrivacy] = useState<'public' | 'private' | null>(null);
  const close = () => setPrivacy(null);
  const open = (space: ChatSpace) => {
    close();
    navigation.navigate('ChatRoom', { spaceId: space.id, title: nameOf(space) });
  };
  return {
    ask: setPrivacy,
    sheet: privacy && <CreateChannelModal privateDefault={privacy === 'private'} onClose={close} onCreated={open} />,
  };
}
