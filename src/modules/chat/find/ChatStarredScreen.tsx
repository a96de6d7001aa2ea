import Star from 'lucide-react-native/icons/star';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { ChatMessage } from '@/shared/chat';
import { GOLD } from '@/theme/palettes';
import { Icon } from '@/ui/Icon';
import { EmptyState } from '@/ui/lists/EmptyState';
import { ListFrame } from '@/ui/lists/ListFrame';
import { useLoaded } from '@/ui/loading/useLoaded';
import { useToday } from '@/ui/loading/useToday';
import { RefreshButton } from '@/ui/RefreshButton';
import { Tappable } from '@/ui/Tappable';

import { formatChatTime } from '../format';
import { ChatPage } from '../kit';
import { useListStyles } from '../listStyles';
import type { ChatScreenProps } from '../routes';

const words = ({ body, attachments: [file] }: ChatMessage) => body || (file ? `📎 ${file.filename}` : '…');

export function ChatStarredScreen({ navigation }: ChatScreenProps<'ChatStarred'>) {
  const today = useToday();
  const styles = useListStyles();
  const starred = useLoaded(['chat', 'starred'], apiClient.listSavedChatMessages, 'Could not load starred messages.');
  const open = ({ spaceId }: ChatMessage) => navigation.navigate('ChatRoom', { spaceId, title: '' });
  return (
    <ChatPage title="Starred" right={<RefreshButton onPress={starred.reload} />}>
      <ListFrame
        items={starred.data ?? []}
        renderItem={(message) => (
          <Tappable
            label={`${message.senderName}: ${words(message)}`}
            description={[formatChatTime(message.createdAt, today)]}
            onPress={() => open(message)}
            style={({ pressed }) => [styles.message, pressed && styles.pressed]}
          >
            <Icon icon={Star} color={GOLD} size={18} filled />
            <View style={styles.texts}>
              <Text numberOfLines={1} style={styles.personName}>
                {message.senderName}
              </Text>
              <Text numberOfLines={3} style={styles.preview}>
                {words(message)}
              </Text>
            </View>
            <Text style={styles.small}>{formatChatTime(message.createdAt, today)}</Text>
          </Tappable>
        )}
        empty={
          <EmptyState icon={Star} title="No starred messages" body="Long-press a message and tap the star icon." />
        }
        color={GOLD}
        loaded={starred}
      />
    </ChatPage>
  );
}
